import { beforeEach, expect, test } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { type GameRecord, readGame, readLobbyGame, readSubGames } from "~/core/records/game";
import type { Raw } from "~/core/records/read";
import type { SiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { minimumTransferAmount } from "~/money/gameWallets";
import { findGame, readCatalogue } from "./gameCatalogue";
import { runningEventGame } from "./gameEvent";
import { leavesGame, readLaunchReply } from "./gameLaunch";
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
])("reads the game %j", (raw, expected) => {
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
])("pictures %j", (raw, address) => {
  expect(gameImageAddress(game(raw))).toBe(address?.replace(/^\//, "https://files.example/"));
});

test("a game of a lobby starts with its provider's code, and its picture's address is made whole", () => {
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

test("the catalogue keeps the site's order; what has no number comes last", () => {
  expect(catalogue.map(({ slug, games }) => [slug, games.map(({ code }) => code)])).toEqual([
    ["slots", ["S"]],
    ["poker", ["IDN"]],
    ["casino", ["ONE", "TWO", "TEN", "NONE"]],
    ["extra", []],
  ]);
});

test("categories may come as a list", () => {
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
])("the game behind %s, %s is %s", (category, code, found) => {
  expect(findGame(catalogue, category, code)?.code).toBe(found);
});

test.each([
  ["IDR", 5000],
  ["thb", 20],
  ["EUR", 1000],
  [undefined, 1000],
])("the least transfer in %s is %i", (currency, amount) => {
  expect(minimumTransferAmount(currency)).toBe(amount);
});

const at = (place: TapContext["place"], more: Partial<TapContext> = {}): TapContext => ({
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
const started = { to: "game", direct: false };

test.each<[string, Raw, TapContext, object]>([
  ["a guest in a list", {}, at("list", guest), { to: "login" }],
  ["a guest who may try", {}, at("list", { ...guest, demoBeforeLogin: true }), { to: "choice" }],
  ["a player in a list", { block: "1" }, at("list"), { to: "choice" }],
  ["blocked and under maintenance", { block: "1", maintenance: "1" }, at("home", guest), blocked],
  ["a guest, maintenance, home", { maintenance: "1" }, at("home", guest), loginQuestion],
  ["a guest, maintenance, category", { maintenance: "1" }, at("category", guest), maintenance],
  ["a guest, slots under maintenance", { ...slots, maintenance: 1 }, at("home", guest), maintenance],
  ["a wallet by its slug", { category_slug: "ZUD-casino" }, at("home"), { to: "transfer", wallet: "ZUD" }],
  ["a wallet by a rule", { category_slug: "rovazoz" }, at("category"), { to: "transfer", wallet: "ZUD" }],
  ["a rule of another currency", { category_slug: "rovazoz" }, at("home", { currency: "THB" }), started],
  ["an inactive rule", { category_slug: "sleeping" }, at("home"), started],
  ["a guest and a wallet", { category_slug: "rovazoz" }, at("category", guest), started],
  ["direct, slots", { ...slots, brand_slug: "simpleplay" }, at("home"), { to: "game", direct: true }],
  [
    "direct, slots, guest",
    { ...slots, brand_slug: "simpleplay" },
    at({ strip: "slots" }, guest),
    { to: "login" },
  ],
  [
    "direct, fish, guest",
    { ...fish, brand_slug: "simpleplay" },
    at("home", guest),
    { to: "loginQuestion", text: "DialogLoginError" },
  ],
  [
    "sbo is direct for fish",
    { brand_slug: "sbo" },
    at({ strip: "fish-hunter" }),
    { to: "game", direct: true },
  ],
  ["sbo has a list of slots", { ...slots, brand_slug: "sbo" }, at("home"), { to: "lobby", lobby: "slots" }],
  ["a guest looks around", slots, at("home", guest), { to: "lobby", lobby: "slots" }],
  ["fish in any letters", fish, at("category", guest), { to: "lobby", lobby: "fish-hunter" }],
  ["a strip is its lobby", { category: "casino" }, at({ strip: "slots" }), { to: "lobby", lobby: "slots" }],
  ["two words are no lobby", { category: "fish hunter" }, at("category"), started],
])("a tap: %s", (_, raw, context, outcome) => {
  expect(routeGameEntry(game(raw), context)).toEqual(outcome);
});

test("IDN poker needs money in its wallet, and a player for it", () => {
  const idn = game({ category: "poker", category_slug: "poker", brand_slug: "idn" }, "poker");
  expect(routeGameEntry(idn, at("category"))).toEqual({ to: "transfer", wallet: "IDN" });
  expect(routeGameEntry(idn, at("category", guest))).toEqual({ to: "login" });
  expect(routeGameEntry(idn, at("home", guest))).toEqual(loginQuestion);
});

const play = (source: object) => ({ is: "play", source });
const refused = (message: string) => ({ is: "refused", message });
const noWords = "Unable to get Games Now.Contact Administrator...";
const url = { url: "https://g.example/p", username: "a b", token: "x&y=%", lang: "en" };

test.each<[string, unknown, object, number?]>([
  ["no JSON", "<html>", { is: "unreachable" }],
  ["a site that has gone", { message: "Gone" }, { is: "told" }, 410],
  ["an empty list", { data: [] }, { is: "games", games: [] }],
  ["no entries", { data: {} }, { is: "games", games: [] }],
  [
    "no entries, for a reason",
    { data: [], message: "Please transfer first." },
    refused("Please transfer first."),
  ],
  ["the same in short", { data: {}, m: "Later" }, refused("Later")],
  ["the same as a fault", { data: [], errors: { game: ["Closed"] } }, refused("Closed")],
  ["no entries, with a server error", { data: [], message: "cURL error 28: Timeout" }, refused(noWords)],
  [
    "no entries, with a server error marked as a success",
    { data: [], s: "s", m: "cURL error 28: Timeout" },
    refused(noWords),
  ],
  ["no entries, with a yes", { data: [], s: "s", m: "Loaded" }, { is: "games", games: [] }],
  [
    "one address among three",
    { data: { GameUrlSrc: "https://a.example", launch_url: "https://b.example" } },
    play({ address: "https://a.example" }),
  ],
  [
    "an address of the player's own",
    { data: url },
    play({ address: "https://g.example/p?username=a%20b&token=x%26y%3D%25&lobby=null&player_id=null" }),
  ],
  [
    "a token that came encoded",
    { data: { ...url, username: 1, token: "a%2Fb" } },
    play({ address: "https://g.example/p?username=1&token=a%2Fb&lobby=null&player_id=null" }),
  ],
  [
    "a page beside an address",
    { data: { launch_url: "https://a.example", html: "<p>" } },
    play({ html: "<p>" }),
  ],
  [
    "an empty page",
    { data: { launch_url: "https://a.example", html: "" } },
    play({ address: "https://a.example" }),
  ],
  [
    "a new session",
    { data: { launch_url: "https://a.example" } },
    play({ address: "https://a.example" }),
    201,
  ],
  ["a script for an address", { data: { launch_url: "javascript:alert(1)" } }, refused(noWords)],
  ["data without an address", { data: { Title: "A" }, message: "Later" }, refused("Later")],
  ["a refusal", { message: "Full" }, refused("Full"), 500],
  ["an address in a refusal", { data: { launch_url: "https://a.example" } }, refused(noWords), 403],
])("an answer: %s", (_, body, answer, status = 200) => {
  expect(readLaunchReply({ status, body }, { game: game({}), guest: false })).toEqual(answer);
});

test("a guest who wanted to play for real is shown the login, whatever came but games", () => {
  const read = (body: object, status = 200) =>
    readLaunchReply({ status, body }, { game: game({}), guest: true }).is;
  expect([
    read({ message: "Silahkan masuk terlebih dahulu" }, 401),
    read({ data: { launch_url: "https://a.example" } }),
    read({ data: [], message: "cURL error 28: Timeout" }),
    read({ data: [{ Name: "A" }] }),
  ]).toEqual(["login", "login", "login", "games"]);
});

test("sub-games belong where their parent is listed; only those of a list may have demos", () => {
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
])("the event in %s until %s starts with the code %s", (currency, endDate, code) => {
  const event = { endDate, game: { Name: "Lanterns", ID: "7" }, category: "reels" };
  const slots = readCatalogue(
    readCommonViewData({ games_data: { slots: [{ game_code: "S", brand_slug: "reels" }] } }),
  );
  expect(runningEventGame(event, currency, slots)?.code).toBe(code);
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
])("the page %s leaves the game: %s", (address, leaves) => {
  useSiteState.setState({ config: { baseUrl: "https://site.example/api/" } as SiteConfig });
  expect(leavesGame(address)).toBe(leaves);
});
