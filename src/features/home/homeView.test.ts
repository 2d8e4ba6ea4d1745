/*
 * Feeds raw back office data to `readHomeView` and checks the cleaned view that the home page
 * works with. The cases cover input of the wrong shape, alternative field names, missing codes,
 * duplicate games and odd amounts.
 */
import { expect, test } from "vitest";
import { readHomeView } from "./homeView";

/**
 * Has no `game_code` on purpose, so that the code has to come from `provider_code`.
 */
const game = { game_name: "Reels", category_slug: "slots", provider_code: "PP" };
const readNames = (games: { name: string }[]) => games.map(({ name }) => name);

// An invalid entry is dropped without losing its neighbours, while a number as a name is kept as
// text: 7 becomes "7".
test.each([
  ["all games", "a list", [game, { game_name: "Dice" }], ["Reels", "Dice"]],
  ["all games", "an object", { 0: game, 1: { game_name: "Dice" } }, ["Reels", "Dice"]],
  ["the valid games", "a list with invalid entries", [game, "Dice", null, { game_name: 7 }], ["Reels", "7"]],
  ["no games", "a missing value", undefined, []],
])("home page data: reads %s from %s", (_games, _source, hotGames, expected) => {
  expect(readNames(readHomeView({ hotGames }).hotGames)).toEqual(expected);
});

// Only null or a missing value leads to the other field. An empty list is an answer too, namely
// that there are no new games.
test.each([
  ["reads", "null", { new_games: null, newGames: [game] }, ["Reels"]],
  ["ignores", "an empty list", { new_games: [], newGames: [game] }, []],
])("home page data: %s `newGames` if `new_games` is %s", (_action, _value, data, expected) => {
  expect(readNames(readHomeView(data).newGames)).toEqual(expected);
});

// Both entries would get the ID "slots PP Reels", so the second becomes "slots PP Reels 1". Lists
// that use the ID as a React key depend on this.
test("a game without a code gets the provider's code, and duplicate games get different IDs", () => {
  const [first, second] = readHomeView({ hotGames: [game, game] }).hotGames;
  expect(first).toMatchObject({ category: "slots", code: "PP" });
  expect(first?.id).not.toBe(second?.id);
});

// Decimals are cut off, not rounded down: -3.5 becomes -3, not -4. The second column only serves
// the name of the test.
test.each([
  ["250.75", "250", 250],
  [-3.5, "-3", -3],
  ["much", "unknown", undefined],
  [null, "unknown", undefined],
])("reads the deposit amount %j as %s", (amount, _, expected) => {
  const { lastDeposits } = readHomeView({
    last_deposits: [{ _id: "a", amount, user_fund_accname: "bu***i" }],
  });
  expect(lastDeposits).toEqual([{ id: "a", amount: expected, holder: "bu***i", at: undefined }]);
});

// The flag may arrive as a number or as a string, hence 1 and "0".
test("the welcome pop-up only has HTML if its `img_type` is 1", () => {
  const banner = { image: "a.png", url: "", multipleImgName: "<p>Hi</p>" };
  const readPopup = (img_type: unknown) => readHomeView({ popup_banner: { ...banner, img_type } }).popup;
  expect(readPopup(1)).toEqual({ image: "a.png", html: "<p>Hi</p>", link: undefined });
  expect(readPopup("0")).toEqual({ image: "a.png", html: undefined, link: undefined });
});
