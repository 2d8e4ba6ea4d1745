import { expect, test } from "vitest";
import { filterBySearch } from "./search";

const games = ["Slot City", "Dice", "Moon slots", "Long Vương", "Đua ngựa", "สล็อต", "龍王"];

test.each([
  [" SLOT ", ["Slot City", "Moon slots"]],
  ["long vuong", ["Long Vương"]],
  ["VƯƠNG".normalize("NFD"), ["Long Vương"]],
  ["dua", ["Đua ngựa"]],
  ["díce", ["Dice"]],
  ["สล็อต", ["สล็อต"]],
  ["龍", ["龍王"]],
])("a search for %j finds only %j", (typed, found) => {
  expect(filterBySearch(games, typed, (name) => [undefined, name])).toEqual(found);
});

test('a search for "สลอต" doesn\'t find "สล็อต", because Thai vowel marks are part of the word', () => {
  expect(filterBySearch(games, "สลอต", (name) => [undefined, name])).toEqual([]);
});
