import { expect, test } from "vitest";
import { readGame } from "~/core/records/game";
import { groupOtherGames } from "./CategoryGamesPage";
import { filterGames } from "./filterGames";
import { firstOpenProvider, providerLogo } from "./lobbies";
import { mayOpenProviders, readLobbyList } from "./lobbyList";

const provider = readGame({ brand_slug: "pragmatic-play", game_code: "PP" }, "slots");
const response = (Slots: unknown, more = {}) => ({
  data: { data: { Slots, GameFilterTypes: ["New"], ...more } },
});

const { games } = readLobbyList(
  200,
  response([
    { ID: 1, Name: " Book Of Stars ", FilterTypes: ["New", " TOP "] },
    { ID: 2, Name: "Dragon", FilterTypes: ["new"] },
    { ID: 3, Name: "Old Book", FilterTypes: ["Popular"] },
    { ID: 4, Name: "Plain" },
    { ID: 5, Name: "Whole", FilterTypes: ["all"] },
  ]),
  provider,
);

test.each([
  ["all", "", "12345"],
  ["ALL", "", "12345"],
  [" All ", "", "5"],
  ["new", "", "12"],
  ["top", "", "1"],
  ["Popular", "", "13"],
  ["all", "  BOOK", "13"],
  ["new", "book ", "1"],
  ["all", "whöle", "5"],
  ["jackpot", "", ""],
])("filter %j and search %j find the games %j", (filter, search, ids) => {
  expect(
    filterGames(games, filter, search)
      .map(({ game }) => game.id)
      .join(""),
  ).toBe(ids);
});

test.each([
  [200, { message: "Ug396 no response", ...response([]) }, "This game is under maintenance"],
  [200, { message: "Undefined variable: slots_data" }, "This game is under maintenance"],
  [200, { message: "Closed today", ...response([]) }, "Closed today"],
  [500, response([]), "Failed to load data!"],
  [200, "<h1>Bad gateway</h1>", "Failed to load data!"],
])("a game list with status %i and body %j shows the error %j", (status, body, message) => {
  expect(() => readLobbyList(status, body, provider)).toThrow(message);
});

test("`HasDemo` applies to all games of a list", () => {
  const demo = (HasDemo: unknown) =>
    readLobbyList(200, response([{ ID: 1 }], { HasDemo }), provider).games[0]?.game.hasDemo;
  expect([1, 0, undefined].map(demo)).toEqual([true, false, false]);
});

test.each([
  [200, { data: [5, 0, 7] }, true],
  [200, { data: [5, 7] }, false],
  [200, { data: [] }, true],
  [200, {}, true],
  [500, { data: [5, 7] }, true],
])("status %i and body %j allow the player to open providers: %s", (status, body, may) => {
  expect(mayOpenProviders(status, body)).toBe(may);
});

test("the lobby opens with the first provider that is available and has a game list", () => {
  const named = (brand_slug: string, more = {}) => readGame({ brand_slug, ...more }, "slots");
  const providers = [
    named("a", { block: "1" }),
    named("simpleplay"),
    named("b", { maintenance: 1 }),
    named("sbo"),
    named("c"),
  ];
  expect(firstOpenProvider("slots", providers)?.brandSlug).toBe("sbo");
  expect(firstOpenProvider("fish-hunter", providers)?.brandSlug).toBe("c");
});

test.each([
  ["slots", "fastspin", "/assets/imgs/game_logos/100x70/X%20Y.gif"],
  ["fish-hunter", "fastspin", "/assets/imgs/game_logos/100x70/X%20Y.png"],
  ["fish-hunter", "pgsoft", "/images/pgsoft.gif?v=0.2"],
  ["slots", "constructor", "/assets/imgs/game_logos/100x70/X%20Y.png"],
] as const)("lobby %s: the logo of %s is %s", (lobby, brand_slug, path) => {
  expect(providerLogo(lobby, readGame({ brand_slug, game_code: "X Y" }, lobby))).toContain(path);
});

test("groups other games without losing any of them", () => {
  const games = ["RNG", "bingo", undefined, "rng-dice"].map((category, id) =>
    readGame({ id, category }, "others"),
  );
  expect(groupOtherGames(games).map(({ kind, games }) => `${kind} ${games.length}`)).toEqual([
    "rng 2",
    "others 2",
  ]);
});
