import { expect, test } from "vitest";
import { bannerLink } from "./bannerLink";
import { chunkList } from "./chunkList";
import { searchGames } from "./GameBrowser";
import type { HomeGame } from "./homeView";

test.each([
  [{ promotionRowId: "101", link: "https://a.example" }, { page: "Promo" }],
  [{ link: "/promotion" }, { page: "Promo" }],
  [{ link: "/memo" }, { page: "InboxMemo" }],
  [{ link: "/Register " }, { page: "Register" }],
  [{ link: "https://a.example/b?c=1" }, { address: "https://a.example/b?c=1" }],
  [{ link: "javascript:alert(1)" }, undefined],
  [{ link: "/somewhere" }, undefined],
  [{}, undefined],
])("a banner with %j leads to %j", (banner, link) => {
  expect(bannerLink(banner)).toEqual(link);
});

test.each([
  [0, 6, [0]],
  [5, 6, [5]],
  [9, 8, [8, 1]],
  [14, 6, [6, 6, 2]],
  [16, 8, [8, 8]],
])("%i games in pages of %i", (count, size, pages) => {
  const games = Array.from({ length: count }, (_, index) => index);
  expect(chunkList(games, size).map((page) => page.length)).toEqual(pages);
  expect(chunkList(games, size).flat()).toEqual(games);
});

test("a search finds any part of a name, in any case and with blanks around it", () => {
  const games = ["Slot City", "Dice", "Moon slots"].map((name): HomeGame => ({ id: name, name }));
  expect(searchGames(games, " SLOT ").map(({ name }) => name)).toEqual(["Slot City", "Moon slots"]);
});
