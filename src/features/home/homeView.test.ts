import { expect, test } from "vitest";
import { readHomeView } from "./homeView";

const game = { game_name: "Reels", category_slug: "slots", provider_code: "PP" };
const names = (games: { name: string }[]) => games.map(({ name }) => name);

test.each([
  ["a list", [game, { game_name: "Dice" }], ["Reels", "Dice"]],
  ["an object", { 0: game, 1: { game_name: "Dice" } }, ["Reels", "Dice"]],
  ["a list with invalid entries", [game, "Dice", null, { game_name: 7 }], ["Reels", "7"]],
  ["a missing value", undefined, []],
])("reads games from %s", (_, hotGames, expected) => {
  expect(names(readHomeView({ hotGames }).hotGames)).toEqual(expected);
});

test.each([
  [{ new_games: null, newGames: [game] }, ["Reels"]],
  [{ new_games: [], newGames: [game] }, []],
])("`newGames` is only read if `new_games` is missing: %j gives %j", (data, expected) => {
  expect(names(readHomeView(data).newGames)).toEqual(expected);
});

test("uses the provider's code for a game without its own, and gives duplicate games different IDs", () => {
  const [first, second] = readHomeView({ hotGames: [game, game] }).hotGames;
  expect(first).toMatchObject({ category: "slots", code: "PP" });
  expect(first?.id).not.toBe(second?.id);
});

test.each([
  ["250.75", 250],
  [-3.5, -3],
  ["much", undefined],
  [null, undefined],
])("reads a deposit's amount of %j as %j", (amount, expected) => {
  const { lastDeposits } = readHomeView({
    last_deposits: [{ _id: "a", amount, user_fund_accname: "bu***i" }],
  });
  expect(lastDeposits).toEqual([{ id: "a", amount: expected, holder: "bu***i", at: undefined }]);
});

test("the welcome pop-up only has HTML if its `img_type` is 1", () => {
  const banner = { image: "a.png", url: "", multipleImgName: "<p>Hi</p>" };
  const read = (img_type: unknown) => readHomeView({ popup_banner: { ...banner, img_type } }).popup;
  expect(read(1)).toEqual({ image: "a.png", html: "<p>Hi</p>", link: undefined });
  expect(read("0")).toEqual({ image: "a.png", html: undefined, link: undefined });
});
