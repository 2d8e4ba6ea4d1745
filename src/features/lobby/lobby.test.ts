/*
 * Checks the lobby's pure functions with plain response bodies, so no network or rendering is
 * involved. Most data goes through the real readers first: `readGame` builds the providers, and
 * `readLobbyList` turns a raw body into the normalised games that `filterGames` expects. The
 * provider and the five-game list are built once at the top and shared by the tests below, which
 * read them without changing them. Tables hold the input and the expected result side by side, and
 * their texts become the test names.
 */
import { expect, test } from "vitest";
import { readGame } from "~/core/records/game";
import { groupOtherGames } from "./CategoryGamesPage";
import { filterGames } from "./filterGames";
import { findFirstOpenProvider, providerLogoUrl } from "./lobbies";
import { mayOpenProviders, readLobbyList } from "./lobbyList";

const provider = readGame({ brand_slug: "pragmatic-play", game_code: "PP" }, "slots");
/**
 * The games sit two `data` levels deep, as `readLobbyList` expects. `more` is spread last, so it
 * can add fields such as `HasDemo` beside `Slots`. A `message` belongs at the top level instead,
 * so the tests put it next to the spread result.
 */
const lobbyResponse = (Slots: unknown, more = {}) => ({
  data: { data: { Slots, GameFilterTypes: ["New"], ...more } },
});

/**
 * Spaces and mixed case are deliberate: " TOP " has to be found as "top", and " Book Of Stars " by
 * "book". Game 4 has no types, so it appears only when no type filter applies. Game 5 has the
 * literal type "all", which tells a real type match from the unfiltered list.
 */
const { games } = readLobbyList(
  200,
  lobbyResponse([
    { ID: 1, Name: " Book Of Stars ", FilterTypes: ["New", " TOP "] },
    { ID: 2, Name: "Dragon", FilterTypes: ["new"] },
    { ID: 3, Name: "Old Book", FilterTypes: ["Popular"] },
    { ID: 4, Name: "Plain" },
    { ID: 5, Name: "Whole", FilterTypes: ["all"] },
  ]),
  provider,
);

// "Popular" becomes "popular", which matches game 3 directly and game 1 through its type "top".
// The reverse doesn't hold: "top" finds game 1 but not game 3. In the row with "new" and "book ",
// the filter leaves games 1 and 2, and the search then drops "Dragon".
test.each([
  ["all", "", "1 2 3 4 5"],
  ["ALL", "", "1 2 3 4 5"],
  ["new", "", "1 2"],
  ["top", "", "1"],
  ["Popular", "", "1 3"],
  ["all", "  BOOK", "1 3"],
  ["new", "book ", "1"],
  ["all", "whöle", "5"],
])("lobby filter %j with the search text %j finds these game IDs: %s", (filter, search, ids) => {
  expect(
    filterGames(games, filter, search)
      .map(({ game }) => game.id)
      .join(" "),
  ).toBe(ids);
});

// The list of values that mean "no filter" is compared with the raw filter, before normalising. "
// All " isn't in that list, so it is normalised to "all" and compared with the types, which leaves
// game 5.
test('the lobby filter " All " with spaces only finds games of the type "all"', () => {
  expect(filterGames(games, " All ", "").map(({ game }) => game.id)).toEqual(["5"]);
});

test("a lobby filter finds no games if none has its type", () => {
  expect(filterGames(games, "jackpot", "")).toEqual([]);
});

// The first two messages are replaced by the maintenance text; another message is shown as it is,
// even beside a valid game list. The second row has no `data`, so the message must be checked
// before the missing page. The HTML row has status 200 but isn't an object, so it fails for lack
// of a page.
test.each([
  [
    'the message "Ug396 no response"',
    "This game is under maintenance",
    200,
    { message: "Ug396 no response", ...lobbyResponse([]) },
  ],
  [
    'the message "Undefined variable: slots_data"',
    "This game is under maintenance",
    200,
    { message: "Undefined variable: slots_data" },
  ],
  ['the message "Closed today"', "Closed today", 200, { message: "Closed today", ...lobbyResponse([]) }],
  ["status 500", "Failed to load data!", 500, lobbyResponse([])],
  ["HTML instead of JSON", "Failed to load data!", 200, "<h1>Bad gateway</h1>"],
])("a game list response with %s shows the error %j", (_, message, status, body) => {
  expect(() => readLobbyList(status, body, provider)).toThrow(message);
});

test("the games of a list only have a demo if the list's `HasDemo` is 1", () => {
  // The flag belongs to the whole list and is handed to each game as it is read, so one game is
  // enough to see it.
  const readHasDemo = (HasDemo: unknown) =>
    readLobbyList(200, lobbyResponse([{ ID: 1 }], { HasDemo }), provider).games[0]?.game.hasDemo;
  expect([1, 0, undefined].map(readHasDemo)).toEqual([true, false, false]);
});

// The second and the last row have the same IDs, 5 and 7. With status 200 they deny access; with
// status 500 the body is ignored, so the ID list counts as empty and access is granted.
test.each([
  ["can", "contains the ID 0, which grants access", 200, { data: [5, 0, 7] }, true],
  ["can't", "has IDs, but not 0", 200, { data: [5, 7] }, false],
  ["can", "is empty", 200, { data: [] }, true],
  ["can", "is missing", 200, {}, true],
  ["can", "can't be loaded (status 500)", 500, { data: [5, 7] }, true],
])("the player %s open game providers if the access list %s", (_, __, status, body, allowed) => {
  expect(mayOpenProviders(status, body)).toBe(allowed);
});

test("the lobby opens with the first provider that is available and has a game list", () => {
  const readProvider = (brand_slug: string, more = {}) => readGame({ brand_slug, ...more }, "slots");
  const providers = [
    readProvider("a", { block: "1" }),
    readProvider("simpleplay"),
    readProvider("b", { maintenance: 1 }),
    readProvider("sbo"),
    readProvider("c"),
  ];
  // "a" is blocked, "simpleplay" opens directly in this lobby and "b" is under maintenance, which
  // leaves "sbo" as the first match.
  expect(findFirstOpenProvider("slots", providers)?.brandSlug).toBe("sbo");
  // The same providers give another result here, because "sbo" also opens directly in the fish
  // lobby. The search moves on to "c".
  expect(findFirstOpenProvider("fish-hunter", providers)?.brandSlug).toBe("c");
});

// The animated logo differs by lobby: "fastspin" for slots, "fastspin_fishing" for fish, so
// "fastspin" gets a PNG in the fish lobby. "constructor" is a property that every plain object
// inherits; without the `Object.hasOwn` check it would be taken for a special logo. The code "X Y"
// shows that the file name is URL-encoded.
test.each([
  ["slots", "fastspin", "/assets/imgs/game_logos/100x70/X%20Y.gif", "which is animated"],
  ["fish-hunter", "fastspin", "/assets/imgs/game_logos/100x70/X%20Y.png", "named after its code"],
  ["fish-hunter", "pgsoft", "/images/pgsoft.gif?v=0.2", "a special file"],
  ["slots", "constructor", "/assets/imgs/game_logos/100x70/X%20Y.png", "named after its code"],
] as const)("in the lobby %j, the provider %j has the logo %s, %s", (lobby, brand_slug, path, _) => {
  // Compares with `toContain`, because the URL starts with the static base, which isn't part of
  // the expected path.
  expect(providerLogoUrl(lobby, readGame({ brand_slug, game_code: "X Y" }, lobby))).toContain(path);
});

test('groups the games of the page "others" by kind, without losing any of them', () => {
  // The array index serves as the game ID, from 0 to 3.
  const games = ["RNG", "bingo", undefined, "rng-dice"].map((category, id) =>
    readGame({ id, category }, "others"),
  );
  // "RNG" and "rng-dice" land in the first group, "bingo" and the missing category in the second.
  // The counts 2 and 2 add up to the four games passed in.
  expect(groupOtherGames(games).map(({ kind, games }) => `${kind} ${games.length}`)).toEqual([
    "rng 2",
    "others 2",
  ]);
});
