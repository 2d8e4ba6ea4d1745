import { expect, test } from "vitest";
import { readHomeView } from "./homeView";

const game = { game_name: "Reels", category_slug: "slots", provider_code: "PP" };
const names = (games: { name: string }[]) => games.map(({ name }) => name);

test.each([
  ["a list", [game, { game_name: "Dice" }], ["Reels", "Dice"]],
  ["an object of entries", { 0: game, 1: { game_name: "Dice" } }, ["Reels", "Dice"]],
  ["an odd one among good ones", [game, "Dice", null, { game_name: 7 }], ["Reels", "7"]],
  ["nothing", undefined, []],
])("reads games that come as %s", (_, hotGames, expected) => {
  expect(names(readHomeView({ hotGames }).hotGames)).toEqual(expected);
});

test.each([
  [{ new_games: null, newGames: [game] }, ["Reels"]],
  [{ new_games: [], newGames: [game] }, []],
])("new games stand under either name: %j", (data, expected) => {
  expect(names(readHomeView(data).newGames)).toEqual(expected);
});

test("a game is found by the code of its provider when it has none itself, and twice the same stays two", () => {
  const [first, second] = readHomeView({ hotGames: [game, game] }).hotGames;
  expect(first).toMatchObject({ category: "slots", code: "PP" });
  expect(first?.id).not.toBe(second?.id);
});

test.each([
  ["250.75", 250],
  [-3.5, -3],
  ["much", undefined],
  [null, undefined],
])("the amount %j of a deposit means %j", (amount, expected) => {
  const { lastDeposits } = readHomeView({
    last_deposits: [{ _id: "a", amount, user_fund_accname: "bu***i" }],
  });
  expect(lastDeposits).toEqual([{ id: "a", amount: expected, holder: "bu***i", at: undefined }]);
});

test("the banner that greets is a page of its own only when it says so", () => {
  const banner = { image: "a.png", url: "", multipleImgName: "<p>Hi</p>" };
  const read = (img_type: unknown) => readHomeView({ popup_banner: { ...banner, img_type } }).popup;
  expect(read(1)).toEqual({ image: "a.png", html: "<p>Hi</p>", link: undefined });
  expect(read("0")).toEqual({ image: "a.png", html: undefined, link: undefined });
});
