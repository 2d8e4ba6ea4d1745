/*
 * Checks how raw back office data becomes games, how a tile, a tap or an event leads to one of
 * them, and how launch responses and URLs are judged. Raw records go through the real readers, and
 * the resulting games, sub-games or catalogues are passed to the functions under test, so a change
 * in a reader can also fail tests further down. The site's common data is set anew before each
 * test. The tests for the end of a game add the back office's URL themselves.
 */
import { beforeEach, expect, test } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { type GameRecord, readGame, readLobbyGame, readSubGames } from "~/core/records/game";
import type { Raw } from "~/core/records/read";
import type { SiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { getMinimumTransfer } from "~/money/gameWallets";
import { findGame, readCatalogue } from "./gameCatalogue";
import { findEventGame } from "./gameEvent";
import { isGameExit, readLaunchResponse } from "./gameLaunch";
import { gameImageUrl } from "./gamePictures";
import { resolveGameTap, type TapContext } from "./resolveGameTap";

/**
 * Games are listed under "casino" unless a test says otherwise. The test of sub-games relies on
 * this default, because they take `listedUnder` from their parent.
 */
const createGame = (raw: Raw, listedUnder = "casino"): GameRecord => readGame(raw, listedUnder);

// Relative image paths are resolved against this base URL, so the image tests need it in the state
// before they run.
beforeEach(() =>
  useSiteState.setState({ common: readCommonViewData({ base_file_url: "https://files.example" }) }),
);

// Compared with `toMatchObject`, so a row lists just the fields that its rule concerns.
test.each([
  [
    "`ID` is also the code if there is no other code",
    { ID: 7, Name: "A" },
    { id: "7", code: "7", name: "A", category: undefined, hasDemo: undefined },
  ],
  ["`game_id` is the ID, and `ID` is the code", { game_id: 5, ID: 9 }, { id: "5", code: "9", name: "" }],
  [
    "flags are read from numbers and strings",
    { maintenance: 1, block: "1", isLive: null, is_live: "true" },
    { maintenance: true, blocked: true, live: true },
  ],
  ["`HasDemo` takes precedence over `has_demo`", { has_demo: true, HasDemo: 0 }, { hasDemo: false }],
  ["`has_demo` is read from a string", { has_demo: "1" }, { hasDemo: true }],
  [
    '`null` and "null" count as missing',
    { hasDemo: null, img_src: "null", ImgSrc: "a.png" },
    { hasDemo: undefined, image: "a.png" },
  ],
])("reading a game: %s", (_, raw, expected) => {
  expect(createGame(raw)).toMatchObject(expected);
});

// The first game has both flags and gets the "comingsoon" image, so coming soon takes precedence
// over maintenance. The last image already contains "http", so its placeholder is filled in, but
// neither "/GameImage/" nor the base URL is added.
test.each([
  [
    "a coming-soon game under maintenance",
    "/GameImage/mobile/comingsoon/a.png",
    { img_src: "{{device}}/{{type}}/a.png", isCO: "1", maintenance: "1" },
  ],
  ["a game under maintenance", "/GameImage/maintenance-a.png", { img_src: "{{type}}-a.png", maintenance: 1 }],
  ["an available game", "https://cdn.example/normal.png", { img_src: "https://cdn.example/{{type}}.png" }],
])("%s shows the image %j", (_, url, raw) => {
  // Replaces just a leading "/". The absolute URL in the last row stays as it is.
  expect(gameImageUrl(createGame(raw))).toBe(url.replace(/^\//, "https://files.example/"));
});

test("a game without an image file has no image URL", () => {
  expect(gameImageUrl(createGame({}))).toBeUndefined();
});

test("a game in a lobby gets its provider's code and an absolute HTTPS image URL", () => {
  // The provider supplies the code and the category: the game's own `ID` "x1" remains its ID, but
  // its code becomes "PP".
  const provider = createGame(
    { game_code: "PP", brand_slug: "pragmatic-play", category_slug: "slots" },
    "slots",
  );
  const readWithImage = (ImgSrc: string) =>
    readLobbyGame({ ID: "x1", Name: "Reels", ImgSrc }, provider, true);
  expect(readWithImage("//cdn.example/a.png")).toMatchObject({
    id: "x1",
    code: "PP",
    listedUnder: "slots",
    hasDemo: true,
  });
  // A URL without a protocol and one with two extra slashes must both end up as the same HTTPS
  // URL.
  expect(
    ["//cdn.example/a.png", "https:////cdn.example/a.png"].map((image) => readWithImage(image).image),
  ).toEqual(Array(2).fill("https://cdn.example/a.png"));
});

/**
 * Each entry covers a rule of the tests below. "extra" isn't among the site's categories, "P2P"
 * and "poker" name the same category, "?" isn't a game and is dropped, and `seq` comes as a
 * string, as a number or not at all. The slugs "ten", "ten-more" and "TEN" overlap on purpose, to
 * show which match wins.
 */
const catalogue = readCatalogue(
  readCommonViewData({
    categories: { 1: "slots", 2: "P2P", 3: "casino" },
    games_data: {
      extra: [],
      casino: {
        a: { game_code: "TEN", seq: "10", brand_slug: "ten" },
        b: { game_code: "LAST", brand_slug: "ten-more" },
        c: { game_code: "TWO", seq: "2", brand_slug: "TEN" },
        d: "?",
        e: { game_code: "ONE", seq: 1 },
      },
      poker: { a: { game_code: "IDN", brand_slug: "idn" } },
      slots: [{ game_code: "S" }],
    },
  }),
);

// `seq` is compared as a number: "2" comes before "10", although it would come after it as text. A
// category that the site doesn't list goes to the end, even without games.
test("sorts categories in the site's order and games by `seq`, with games without `seq` last", () => {
  expect(catalogue.map(({ slug, games }) => [slug, games.map(({ code }) => code)])).toEqual([
    ["slots", ["S"]],
    ["poker", ["IDN"]],
    ["casino", ["ONE", "TWO", "TEN", "LAST"]],
    ["extra", []],
  ]);
});

// "p2p" comes first in the games but second in the site's list, and it is returned under the slug
// "poker".
test("sorts categories in the site's order if the back office sends them as a list", () => {
  const common = readCommonViewData({ categories: ["casino", "poker"], games_data: { p2p: [], casino: [] } });
  expect(readCatalogue(common).map(({ slug }) => slug)).toEqual(["casino", "poker"]);
});

// The order of the matches matters, because several games could fit. "TEN" is also the provider
// slug of the game TWO, which is sorted first, but an equal code wins. "ten-more" contains the
// slug "ten", but the equal slug of LAST wins. "ten-more-games" equals nothing and contains both
// "ten" and "ten-more", so the earlier game, TEN, is found. The last row finds a game of "poker"
// through "p2p".
test.each([
  ["casino", "TEN", "TEN", "with this code"],
  ["casino", "ten-more", "LAST", "with this provider slug"],
  ["casino", "ten-more-games", "TEN", "whose provider slug is part of the code"],
  ["p2p", "idn", "IDN", "with this provider slug"],
])("in the category %j, the tile with the code %j opens the game %j, %s", (category, code, found) => {
  expect(findGame(catalogue, category, code)?.code).toBe(found);
});

// "idn" exists in the catalogue, but under "poker", so the search must not go beyond the given
// category.
test.each([
  ["of a game in another category", "slots", "idn"],
  ["without a code", "casino", undefined],
])("finds no game for a tile %s", (_, category, code) => {
  expect(findGame(catalogue, category, code)).toBeUndefined();
});

// "thb" shows that the case of the currency doesn't matter. EUR gets the same amount as an unknown
// currency.
test.each([
  ["IDR", 5000],
  ["thb", 20],
  ["EUR", 1000],
])("for the currency %j, the minimum transfer to a game wallet is %i", (currency, amount) => {
  expect(getMinimumTransfer(currency)).toBe(amount);
});

test("the minimum transfer to a game wallet is 1000 if the currency is unknown", () => {
  expect(getMinimumTransfer(undefined)).toBe(1000);
});

/**
 * By default, the context is that of a logged-in player on a site with the currency IDR. The
 * wallets differ from the games and the context in case ("Rovazoz" and "rovazoz", "idr" and
 * "IDR"), so the comparison has to ignore it. The second wallet differs from the first in being
 * inactive, which isolates that condition.
 */
const createContext = (place: TapContext["place"], more: Partial<TapContext> = {}): TapContext => ({
  place,
  guest: false,
  currency: "IDR",
  demoBeforeLogin: false,
  wallets: [
    { name: "Rovazoz", categories: ["casino"], currencies: ["idr"], active: true },
    { name: "sleeping", categories: ["casino"], currencies: ["idr"], active: false },
  ],
  ...more,
});
const guest = { guest: true };
const slots = { category: "slots", category_slug: "slots" };
const fish = { category: "Fish_Hunter", category_slug: "fish-hunter" };
const loginQuestion = { to: "loginQuestion", text: "Please login to continue" };

/**
 * The keys are the wording of the test titles. The table of cases is typed with them, so a
 * misspelt result doesn't compile.
 */
const results = {
  "opens the login": { to: "login" },
  'asks "Please login to continue"': loginQuestion,
  'asks "Please log in to play this game"': { to: "loginQuestion", text: "DialogLoginError" },
  "reports that the game is blocked": { to: "refusal", why: "blocked" },
  "reports maintenance": { to: "refusal", why: "maintenance" },
  "opens the launch dialog": { to: "choice" },
  "opens the transfer dialog": { to: "transfer", wallet: "ZUD" },
  "opens the slots lobby": { to: "lobby", lobby: "slots" },
  "opens the fish lobby": { to: "lobby", lobby: "fish-hunter" },
  "starts the game": { to: "game", direct: false },
  "starts the provider itself": { to: "game", direct: true },
};

// The rows fix the order of the checks. For a guest on the home page, a block is reported before
// maintenance, and the login question comes before maintenance, except for slots, where
// maintenance is reported. On a category page, the same guest is told about maintenance at once.
// The lobby list doesn't report a block; it opens the launch dialog. The place also matters for
// providers: a provider strip decides the lobby, so even a casino game opens the slots lobby
// there. "fish hunter" with a space isn't recognized as the fish category, but "Fish_Hunter" is.
test.each<[string, keyof typeof results, Raw, TapContext]>([
  ["guest, lobby list", "opens the login", {}, createContext("list", guest)],
  [
    "guest, lobby list, demos allowed before login",
    "opens the launch dialog",
    {},
    createContext("list", { ...guest, demoBeforeLogin: true }),
  ],
  ["player, lobby list, blocked game", "opens the launch dialog", { block: "1" }, createContext("list")],
  [
    "guest, home page, blocked game under maintenance",
    "reports that the game is blocked",
    { block: "1", maintenance: "1" },
    createContext("home", guest),
  ],
  [
    "guest, home page, game under maintenance",
    'asks "Please login to continue"',
    { maintenance: "1" },
    createContext("home", guest),
  ],
  [
    "guest, category page, game under maintenance",
    "reports maintenance",
    { maintenance: "1" },
    createContext("category", guest),
  ],
  [
    "guest, home page, slots under maintenance",
    "reports maintenance",
    { ...slots, maintenance: 1 },
    createContext("home", guest),
  ],
  [
    "player, game with a game wallet according to its slug",
    "opens the transfer dialog",
    { category_slug: "ZUD-casino" },
    createContext("home"),
  ],
  [
    "player, game with a game wallet according to the provider settings",
    "opens the transfer dialog",
    { category_slug: "rovazoz" },
    createContext("category"),
  ],
  [
    "player, game whose game wallet is for another currency",
    "starts the game",
    { category_slug: "rovazoz" },
    createContext("home", { currency: "THB" }),
  ],
  [
    "player, game whose game wallet is inactive",
    "starts the game",
    { category_slug: "sleeping" },
    createContext("home"),
  ],
  [
    "guest, game with a game wallet",
    "starts the game",
    { category_slug: "rovazoz" },
    createContext("category", guest),
  ],
  [
    "player, provider without a list of slots",
    "starts the provider itself",
    { ...slots, brand_slug: "simpleplay" },
    createContext("home"),
  ],
  [
    "guest, provider without a list of slots",
    "opens the login",
    { ...slots, brand_slug: "simpleplay" },
    createContext({ strip: "slots" }, guest),
  ],
  [
    "guest, provider without a list of fish games",
    'asks "Please log in to play this game"',
    { ...fish, brand_slug: "simpleplay" },
    createContext("home", guest),
  ],
  [
    "player, fish lobby's provider strip, provider without a list of fish games",
    "starts the provider itself",
    { brand_slug: "sbo" },
    createContext({ strip: "fish-hunter" }),
  ],
  [
    "player, provider with a list of slots, but none of fish games",
    "opens the slots lobby",
    { ...slots, brand_slug: "sbo" },
    createContext("home"),
  ],
  ["guest, home page, slots", "opens the slots lobby", slots, createContext("home", guest)],
  ['guest, category "Fish_Hunter"', "opens the fish lobby", fish, createContext("category", guest)],
  [
    "player, casino game in the slots lobby's provider strip",
    "opens the slots lobby",
    { category: "casino" },
    createContext({ strip: "slots" }),
  ],
  [
    'player, category "fish hunter"',
    "starts the game",
    { category: "fish hunter" },
    createContext("category"),
  ],
])("tap on a game (%s): %s", (_, result, raw, context) => {
  expect(resolveGameTap(createGame(raw), context)).toEqual(results[result]);
});

// The context has no wallet for IDN, so the transfer doesn't depend on the provider settings. A
// guest is sent to the login from the category page, but is asked first on the home page.
test("IDN poker requires a login and a transfer to its wallet", () => {
  const idn = createGame({ category: "poker", category_slug: "poker", brand_slug: "idn" }, "poker");
  expect(resolveGameTap(idn, createContext("category"))).toEqual({ to: "transfer", wallet: "IDN" });
  expect(resolveGameTap(idn, createContext("category", guest))).toEqual({ to: "login" });
  expect(resolveGameTap(idn, createContext("home", guest))).toEqual(loginQuestion);
});

const play = (source: object) => ({ is: "play", source });
const refused = (message: string) => ({ is: "refused", message });
const defaultMessage = "Unable to get Games Now.Contact Administrator...";
/**
 * `lang` must not appear in the URL, because just four parameters are passed on. `lobby` and
 * `player_id` are missing here, so they are sent as the text "null".
 */
const playerData = { url: "https://g.example/p", username: "a b", token: "x&y=%", lang: "en" };

// The last element is the HTTP status, 200 if omitted. For an empty list, the rows cover each way
// to tell "no games" from a refusal: without a message or flag it is a list of no games, a message
// alone makes it a refusal, a success flag turns it back into a list, and a server error makes it
// a refusal even with that flag. The text of a server error isn't shown to the player; the default
// message replaces it. With status 403, `data` is ignored, so its URL doesn't start a game.
test.each<[string, string, unknown, object, number?]>([
  ["HTML instead of JSON", "counts as a connection error", "<html>", { is: "unreachable" }],
  ["status 410", "only leads to a full-screen notice", { message: "Gone" }, { is: "handled" }, 410],
  ["an empty list", "shows no games", { data: [] }, { is: "games", games: [] }],
  ["an empty `data` object", "shows no games", { data: {} }, { is: "games", games: [] }],
  [
    "an empty list and a message",
    "is a refusal with this message",
    { data: [], message: "Please transfer first." },
    refused("Please transfer first."),
  ],
  [
    "an empty `data` object and a message in `m`",
    "is a refusal with this message",
    { data: {}, m: "Later" },
    refused("Later"),
  ],
  [
    "an empty list and a validation error",
    "is a refusal with this error",
    { data: [], errors: { game: ["Closed"] } },
    refused("Closed"),
  ],
  [
    "an empty list and a server error",
    "is a refusal with the default message",
    { data: [], message: "cURL error 28: Timeout" },
    refused(defaultMessage),
  ],
  [
    "an empty list, a server error and a success flag",
    "is a refusal with the default message",
    { data: [], s: "s", m: "cURL error 28: Timeout" },
    refused(defaultMessage),
  ],
  [
    "an empty list and a success flag",
    "shows no games",
    { data: [], s: "s", m: "Loaded" },
    { is: "games", games: [] },
  ],
  [
    "`GameUrlSrc` and `launch_url`",
    "starts the game from `GameUrlSrc`",
    { data: { GameUrlSrc: "https://a.example", launch_url: "https://b.example" } },
    play({ url: "https://a.example" }),
  ],
  [
    "a URL, the player's name and a token",
    "adds the encoded name and token to the URL",
    { data: playerData },
    play({ url: "https://g.example/p?username=a%20b&token=x%26y%3D%25&lobby=null&player_id=null" }),
  ],
  [
    "an encoded token",
    "doesn't encode the token again",
    { data: { ...playerData, username: 1, token: "a%2Fb" } },
    play({ url: "https://g.example/p?username=1&token=a%2Fb&lobby=null&player_id=null" }),
  ],
  [
    "HTML and a URL",
    "starts the game from the HTML",
    { data: { launch_url: "https://a.example", html: "<p>" } },
    play({ html: "<p>" }),
  ],
  [
    "empty HTML and a URL",
    "starts the game from the URL",
    { data: { launch_url: "https://a.example", html: "" } },
    play({ url: "https://a.example" }),
  ],
  [
    "a URL and status 201",
    "starts the game from the URL",
    { data: { launch_url: "https://a.example" } },
    play({ url: "https://a.example" }),
    201,
  ],
  [
    'a "javascript:" URL',
    "is a refusal with the default message",
    { data: { launch_url: "javascript:alert(1)" } },
    refused(defaultMessage),
  ],
  [
    "a message, but no URL",
    "is a refusal with this message",
    { data: { Title: "A" }, message: "Later" },
    refused("Later"),
  ],
  ["a message and status 500", "is a refusal with this message", { message: "Full" }, refused("Full"), 500],
  [
    "a URL and status 403",
    "is a refusal with the default message",
    { data: { launch_url: "https://a.example" } },
    refused(defaultMessage),
    403,
  ],
])("launch response with %s: %s", (_, __, body, result, status = 200) => {
  // `guest` is `false`, because for a guest the function returns "login" before it looks for a
  // URL, HTML or a message.
  expect(readLaunchResponse({ status, body }, { game: createGame({}), guest: false })).toEqual(result);
});

test("a guest who wants to play for real money has to log in, unless the response contains games", () => {
  const readResultKind = (body: object, status = 200) =>
    readLaunchResponse({ status, body }, { game: createGame({}), guest: true }).is;
  // Games are checked before the login, and the login before the URL. The second response could
  // start a game, but the guest has to log in. The third is an empty list with a server error,
  // which doesn't count as a list of games, so it also leads to the login.
  expect([
    readResultKind({ message: "Silahkan masuk terlebih dahulu" }, 401),
    readResultKind({ data: { launch_url: "https://a.example" } }),
    readResultKind({ data: [], message: "cURL error 28: Timeout" }),
    readResultKind({ data: [{ Name: "A" }] }),
  ]).toEqual(["login", "login", "login", "games"]);
});

// The same entry is read in both forms. It contains competing fields, such as `game_id` and `ID`,
// or `has_demo` and `hasDemo`, so the result shows which of them each form uses.
test("sub-games have a category and a demo flag if the list is an array, but not if it is an object", () => {
  const parent = createGame({ category_slug: "live" });
  const entry = {
    game_id: "g",
    ID: "i",
    Name: "A",
    brand_slug: "b",
    category_slug: "Slots",
    has_demo: false,
    hasDemo: true,
  };
  // In an array, `ID` wins over `game_id`, `has_demo` wins over `hasDemo`, and the category is the
  // slug in lower case. The entry 3 isn't an object and is dropped.
  expect(readSubGames([entry, 3], parent)).toMatchObject([
    { id: "i", code: "i", category: "slots", listedUnder: "casino", hasDemo: false },
  ]);
  // In an object, `game_id` is the ID and the slug keeps its capital letter.
  expect(readSubGames({ b: entry }, parent)).toMatchObject([
    { id: "g", categorySlug: "Slots", category: undefined, hasDemo: undefined },
  ]);
});

/**
 * The event's `category` holds the slug of a provider, not of a category. "reels" is looked up
 * among the slots and leads to the provider with the code "S".
 */
const findGameOfEvent = (currency: string, endDate: string) => {
  const event = { endDate, game: { Name: "Lanterns", ID: "7" }, category: "reels" };
  const slots = readCatalogue(
    readCommonViewData({ games_data: { slots: [{ game_code: "S", brand_slug: "reels" }] } }),
  );
  return findEventGame(event, currency, slots);
};

// The event's own game has the ID "7", so the code "S" can only come from the provider. The end
// date is far enough away to count as running.
test("finds the game of a running event, with the code of its provider", () => {
  expect(findGameOfEvent("IDR", "2999-01-01 10:00:00")?.code).toBe("S");
});

// Each row breaks a single condition, so no other check can hide a missing one. "soon" can't be
// read as a date, and an event without a readable end counts as incomplete.
test.each([
  ["if the site's currency isn't IDR", "THB", "2999-01-01 10:00:00"],
  ["that has ended", "IDR", "2020-01-01 10:00:00"],
  ["with an invalid end date", "IDR", "soon"],
])("finds no game for an event %s", (_, currency, endDate) => {
  expect(findGameOfEvent(currency, endDate)).toBeUndefined();
});

/**
 * The host of `baseUrl` is what makes "site.example" the back office in the cases below.
 */
const endsGame = (url: string) => {
  useSiteState.setState({ config: { baseUrl: "https://site.example/api/" } as SiteConfig });
  return isGameExit(url);
};

// The first URL ends the game by its host alone. In the third, removing the parameter name
// "?page=" leaves the value "exit". In the last, the "/" after "#" keeps "#/exit/code=" from being
// taken for a parameter name, so "exit" stays in the URL.
test.each([
  "https://site.example/home",
  "https://game.example/exit",
  "https://game.example/?page=exit",
  "https://game.example/#/exit/code=7",
])("the URL %j ends the game", (url) => {
  expect(endsGame(url)).toBe(true);
});

// "lobbyurl" makes an exception for the back office's host, and that host inside a parameter of
// another site doesn't count. From "?exitUrl=&noexit=0", both names are removed, which leaves
// "&&0" without "exit".
test.each([
  "https://site.example/?lobbyurl=1",
  "https://game.example/?lobby=https://site.example/",
  "https://game.example/?exitUrl=&noexit=0",
  "https://game.example/#exitUrl=",
  "about:blank",
])("the URL %j doesn't end the game", (url) => {
  expect(endsGame(url)).toBe(false);
});
