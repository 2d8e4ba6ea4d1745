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
import { gameImageAddress } from "./gamePictures";
import { routeGameEntry, type TapContext } from "./routeGameEntry";

const game = (raw: Raw, listedUnder = "casino"): GameRecord => readGame(raw, listedUnder);

beforeEach(() =>
  useSiteState.setState({ common: readCommonViewData({ base_file_url: "https://files.example" }) }),
);

test.each([
  [
    { ID: 7, Name: "A" },
    { id: "7", code: "7", name: "A", category: undefined, hasDemo: undefined },
  ],
  [
    { game_id: 5, ID: 9 },
    { id: "5", code: "9", name: "" },
  ],
  [
    { maintenance: 1, block: "1", isLive: null, is_live: "true" },
    { maintenance: true, blocked: true, live: true },
  ],
  [{ has_demo: true, HasDemo: 0 }, { hasDemo: false }],
  [{ has_demo: "1" }, { hasDemo: true }],
  [
    { hasDemo: null, img_src: "null", ImgSrc: "a.png" },
    { hasDemo: undefined, image: "a.png" },
  ],
])("reads the game %j as %j", (raw, expected) => {
  expect(game(raw)).toMatchObject(expected);
});

test.each([
  [
    { img_src: "{{device}}/{{type}}/a.png", isCO: "1", maintenance: "1" },
    "/GameImage/mobile/comingsoon/a.png",
  ],
  [{ img_src: "{{type}}-a.png", maintenance: 1 }, "/GameImage/maintenance-a.png"],
  [{ img_src: "https://cdn.example/{{type}}.png" }, "https://cdn.example/normal.png"],
  [{}, undefined],
])("the image of the game %j is %s", (raw, address) => {
  expect(gameImageAddress(game(raw))).toBe(address?.replace(/^\//, "https://files.example/"));
});

test("a game in a lobby has its provider's code and a complete image URL", () => {
  const provider = game({ game_code: "PP", brand_slug: "pragmatic-play", category_slug: "slots" }, "slots");
  const read = (ImgSrc: string) => readLobbyGame({ ID: "x1", Name: "Reels", ImgSrc }, provider, true);
  expect(read("//cdn.example/a.png")).toMatchObject({
    id: "x1",
    code: "PP",
    listedUnder: "slots",
    hasDemo: true,
  });
  expect(["//cdn.example/a.png", "https:////cdn.example/a.png"].map((image) => read(image).image)).toEqual(
    Array(2).fill("https://cdn.example/a.png"),
  );
});

const catalogue = readCatalogue(
  readCommonViewData({
    categories: { 1: "slots", 2: "P2P", 3: "casino" },
    games_data: {
      extra: [],
      casino: {
        a: { game_code: "TEN", seq: "10", brand_slug: "ten" },
        b: { game_code: "NONE", brand_slug: "ten-more" },
        c: { game_code: "TWO", seq: "2", brand_slug: "TEN" },
        d: "?",
        e: { game_code: "ONE", seq: 1 },
      },
      poker: { a: { game_code: "IDN", brand_slug: "idn" } },
      slots: [{ game_code: "S" }],
    },
  }),
);

test("sorts categories in the site's order and games by `seq`, with games without `seq` last", () => {
  expect(catalogue.map(({ slug, games }) => [slug, games.map(({ code }) => code)])).toEqual([
    ["slots", ["S"]],
    ["poker", ["IDN"]],
    ["casino", ["ONE", "TWO", "TEN", "NONE"]],
    ["extra", []],
  ]);
});

test("accepts categories in a list", () => {
  const common = readCommonViewData({ categories: ["casino", "poker"], games_data: { p2p: [], casino: [] } });
  expect(readCatalogue(common).map(({ slug }) => slug)).toEqual(["casino", "poker"]);
});

test.each([
  ["casino", "TEN", "TEN"],
  ["casino", "ten-more", "NONE"],
  ["casino", "ten-more-games", "TEN"],
  ["p2p", "idn", "IDN"],
  ["slots", "idn", undefined],
  ["casino", undefined, undefined],
])("in the category %s, the tile with the code %s opens the game %s", (category, code, found) => {
  expect(findGame(catalogue, category, code)?.code).toBe(found);
});

test.each([
  ["IDR", 5000],
  ["thb", 20],
  ["EUR", 1000],
  [undefined, 1000],
])("the minimum transfer in %s is %i", (currency, amount) => {
  expect(getMinimumTransfer(currency)).toBe(amount);
});

const contextAt = (place: TapContext["place"], more: Partial<TapContext> = {}): TapContext => ({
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
const blocked = { to: "refusal", why: "blocked" };
const maintenance = { to: "refusal", why: "maintenance" };
const loginQuestion = { to: "loginQuestion", text: "Please login to continue" };
const startGame = { to: "game", direct: false };

test.each<[string, Raw, TapContext, object]>([
  ["guest, lobby list", {}, contextAt("list", guest), { to: "login" }],
  [
    "guest, lobby list, demos allowed before login",
    {},
    contextAt("list", { ...guest, demoBeforeLogin: true }),
    { to: "choice" },
  ],
  ["player, lobby list, blocked game", { block: "1" }, contextAt("list"), { to: "choice" }],
  [
    "guest, home page, blocked game under maintenance",
    { block: "1", maintenance: "1" },
    contextAt("home", guest),
    blocked,
  ],
  ["guest, home page, game under maintenance", { maintenance: "1" }, contextAt("home", guest), loginQuestion],
  [
    "guest, category page, game under maintenance",
    { maintenance: "1" },
    contextAt("category", guest),
    maintenance,
  ],
  [
    "guest, home page, slots under maintenance",
    { ...slots, maintenance: 1 },
    contextAt("home", guest),
    maintenance,
  ],
  [
    "game wallet, recognised by its slug",
    { category_slug: "ZUD-casino" },
    contextAt("home"),
    { to: "transfer", wallet: "ZUD" },
  ],
  [
    "game wallet, according to the site's rules",
    { category_slug: "rovazoz" },
    contextAt("category"),
    { to: "transfer", wallet: "ZUD" },
  ],
  [
    "wallet rule for another currency",
    { category_slug: "rovazoz" },
    contextAt("home", { currency: "THB" }),
    startGame,
  ],
  ["inactive wallet rule", { category_slug: "sleeping" }, contextAt("home"), startGame],
  ["guest, game wallet", { category_slug: "rovazoz" }, contextAt("category", guest), startGame],
  [
    "player, provider without a list of slots",
    { ...slots, brand_slug: "simpleplay" },
    contextAt("home"),
    { to: "game", direct: true },
  ],
  [
    "guest, provider without a list of slots",
    { ...slots, brand_slug: "simpleplay" },
    contextAt({ strip: "slots" }, guest),
    { to: "login" },
  ],
  [
    "guest, provider without a list of fish games",
    { ...fish, brand_slug: "simpleplay" },
    contextAt("home", guest),
    { to: "loginQuestion", text: "DialogLoginError" },
  ],
  [
    "player, sbo in the fish lobby",
    { brand_slug: "sbo" },
    contextAt({ strip: "fish-hunter" }),
    { to: "game", direct: true },
  ],
  ["player, sbo slots", { ...slots, brand_slug: "sbo" }, contextAt("home"), { to: "lobby", lobby: "slots" }],
  ["guest, slots", slots, contextAt("home", guest), { to: "lobby", lobby: "slots" }],
  [
    'guest, category "Fish_Hunter"',
    fish,
    contextAt("category", guest),
    { to: "lobby", lobby: "fish-hunter" },
  ],
  [
    "player, casino game in the slots lobby's strip",
    { category: "casino" },
    contextAt({ strip: "slots" }),
    { to: "lobby", lobby: "slots" },
  ],
  ['player, category "fish hunter"', { category: "fish hunter" }, contextAt("category"), startGame],
])("tap on a game (%s): leads to $3", (_, raw, context, outcome) => {
  expect(routeGameEntry(game(raw), context)).toEqual(outcome);
});

test("IDN poker requires a login and a transfer to its wallet", () => {
  const idn = game({ category: "poker", category_slug: "poker", brand_slug: "idn" }, "poker");
  expect(routeGameEntry(idn, contextAt("category"))).toEqual({ to: "transfer", wallet: "IDN" });
  expect(routeGameEntry(idn, contextAt("category", guest))).toEqual({ to: "login" });
  expect(routeGameEntry(idn, contextAt("home", guest))).toEqual(loginQuestion);
});

const play = (source: object) => ({ is: "play", source });
const refused = (message: string) => ({ is: "refused", message });
const defaultMessage = "Unable to get Games Now.Contact Administrator...";
const url = { url: "https://g.example/p", username: "a b", token: "x&y=%", lang: "en" };

test.each<[string, unknown, object, number?]>([
  ["HTML instead of JSON", "<html>", { is: "unreachable" }],
  ["status 410", { message: "Gone" }, { is: "handled" }, 410],
  ["an empty list", { data: [] }, { is: "games", games: [] }],
  ["an empty object", { data: {} }, { is: "games", games: [] }],
  [
    "an empty list with a message",
    { data: [], message: "Please transfer first." },
    refused("Please transfer first."),
  ],
  ['an empty object with a message in "m"', { data: {}, m: "Later" }, refused("Later")],
  ["an empty list with a validation error", { data: [], errors: { game: ["Closed"] } }, refused("Closed")],
  [
    "an empty list with a server error",
    { data: [], message: "cURL error 28: Timeout" },
    refused(defaultMessage),
  ],
  [
    "an empty list with a server error, marked as a success",
    { data: [], s: "s", m: "cURL error 28: Timeout" },
    refused(defaultMessage),
  ],
  ["an empty list, marked as a success", { data: [], s: "s", m: "Loaded" }, { is: "games", games: [] }],
  [
    "two URLs",
    { data: { GameUrlSrc: "https://a.example", launch_url: "https://b.example" } },
    play({ address: "https://a.example" }),
  ],
  [
    "a URL with the player's name and token",
    { data: url },
    play({ address: "https://g.example/p?username=a%20b&token=x%26y%3D%25&lobby=null&player_id=null" }),
  ],
  [
    "a URL with an encoded token",
    { data: { ...url, username: 1, token: "a%2Fb" } },
    play({ address: "https://g.example/p?username=1&token=a%2Fb&lobby=null&player_id=null" }),
  ],
  ["HTML and a URL", { data: { launch_url: "https://a.example", html: "<p>" } }, play({ html: "<p>" })],
  [
    "empty HTML and a URL",
    { data: { launch_url: "https://a.example", html: "" } },
    play({ address: "https://a.example" }),
  ],
  [
    "a URL with status 201",
    { data: { launch_url: "https://a.example" } },
    play({ address: "https://a.example" }),
    201,
  ],
  ['a "javascript:" URL', { data: { launch_url: "javascript:alert(1)" } }, refused(defaultMessage)],
  ["data without a URL", { data: { Title: "A" }, message: "Later" }, refused("Later")],
  ["a message with status 500", { message: "Full" }, refused("Full"), 500],
  ["a URL with status 403", { data: { launch_url: "https://a.example" } }, refused(defaultMessage), 403],
])("response with %s: returns $2", (_, body, result, status = 200) => {
  expect(readLaunchResponse({ status, body }, { game: game({}), guest: false })).toEqual(result);
});

test("a guest who wants to play for real money has to log in, unless the response contains games", () => {
  const read = (body: object, status = 200) =>
    readLaunchResponse({ status, body }, { game: game({}), guest: true }).is;
  expect([
    read({ message: "Silahkan masuk terlebih dahulu" }, 401),
    read({ data: { launch_url: "https://a.example" } }),
    read({ data: [], message: "cURL error 28: Timeout" }),
    read({ data: [{ Name: "A" }] }),
  ]).toEqual(["login", "login", "login", "games"]);
});

test("sub-games are listed in their parent's category, and only have a demo if they come as a list", () => {
  const parent = game({ category_slug: "live" });
  const entry = {
    game_id: "g",
    ID: "i",
    Name: "A",
    brand_slug: "b",
    category_slug: "Slots",
    has_demo: false,
    hasDemo: true,
  };
  expect(readSubGames([entry, 3], parent)).toMatchObject([
    { id: "i", code: "i", category: "slots", listedUnder: "casino", hasDemo: false },
  ]);
  expect(readSubGames({ b: entry }, parent)).toMatchObject([
    { id: "g", categorySlug: "Slots", category: undefined, hasDemo: undefined },
  ]);
});

test.each([
  ["IDR", "2999-01-01 10:00:00", "S"],
  ["THB", "2999-01-01 10:00:00", undefined],
  ["IDR", "2020-01-01 10:00:00", undefined],
  ["IDR", "soon", undefined],
])("for an event in %s until %s, the code of the game is %s", (currency, endDate, code) => {
  const event = { endDate, game: { Name: "Lanterns", ID: "7" }, category: "reels" };
  const slots = readCatalogue(
    readCommonViewData({ games_data: { slots: [{ game_code: "S", brand_slug: "reels" }] } }),
  );
  expect(findEventGame(event, currency, slots)?.code).toBe(code);
});

test.each([
  ["https://site.example/home", true],
  ["https://site.example/?lobbyurl=1", false],
  ["https://game.example/?lobby=https://site.example/", false],
  ["https://game.example/exit", true],
  ["https://game.example/?page=exit", true],
  ["https://game.example/?exitUrl=&noexit=0", false],
  ["https://game.example/#exitUrl=", false],
  ["https://game.example/#/exit/code=7", true],
  ["about:blank", false],
])("the page %s ends the game: %s", (address, leaves) => {
  useSiteState.setState({ config: { baseUrl: "https://site.example/api/" } as SiteConfig });
  expect(isGameExit(address)).toBe(leaves);
});
