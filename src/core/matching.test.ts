import { expect, test } from "vitest";
import { matching } from "./matching";

test("a search finds any part of a word, in any case and with blanks around it", () => {
  const games = ["Slot City", "Dice", "Moon slots"];
  expect(matching(games, " SLOT ", (name) => [undefined, name])).toEqual(["Slot City", "Moon slots"]);
});
