/*
 * Defines the switches that change how the demo site behaves, and derives everything else from one
 * table. The keys of `settingTable` become the type `SettingName`, the list `settingNames` and the
 * check `isSetting`, and `createSettings` builds a complete set of values from the `initial`
 * column. A new entry in the table is therefore enough to make a setting known to all of them. The
 * examples and descriptions are information about a setting; nothing here compares a value with
 * its examples, so a `delay` of "1200" passes through although it isn't listed.
 */
import templates from "../src/theme/templates.json" with { type: "json" };

/**
 * Settings that `/site/demo?NAME=VALUE` changes, with a few examples for each. Their initial values return after a
 * restart of the server or "Reset everything".
 */
export const settingTable = {
  template: { initial: "tarvel", examples: Object.keys(templates), description: "layout of the client" },
  theme: {
    initial: "2",
    examples: ["0", "2", "5", "7", "14", "20", "28"],
    description: "number of the colour theme",
  },
  site: {
    initial: "DEMO247",
    examples: ["DEMO247", "HX5QWRT", "UMZEKD4", "F8TRNJB"],
    description: 'site code, sent as "d-key"',
  },
  version: {
    initial: "1.0.0",
    examples: ["1.0.0", "99.0.0"],
    description: "newest version of the Android package",
  },
  apk: {
    initial: "available",
    examples: ["available", "missing"],
    description: "download of the Android package",
  },
  status: { initial: "1", examples: ["1", "0"], description: "0: the site is closed" },
  common: {
    initial: "complete",
    examples: ["complete", "incomplete", "maintenance"],
    description: "common data of the site: incomplete JSON, or all requests report maintenance (503)",
  },
  currency: { initial: "IDR", examples: ["IDR", "VND", "THB"], description: "currency of the site" },
  categories: {
    initial: "object",
    examples: ["object", "list"],
    description: "JSON type of the game categories",
  },
  languages: {
    initial: "five",
    examples: ["five", "six", "none"],
    description: "number of languages to choose from",
  },
  bottomBar: { initial: "1", examples: ["1", "0"], description: "0: no bottom menu" },
  register: {
    initial: "steps",
    examples: ["steps", "page", "plain"],
    description: "registration form: two steps, one page, or without a bank account",
  },
  passwordRule: {
    initial: "text",
    examples: ["text", "pattern"],
    description: "rule for new passwords: with a text for players, or only as a regular expression",
  },
  captcha: {
    initial: "usual",
    examples: ["usual", "wide", "high"],
    description: "shape of the captcha image",
  },
  home: {
    initial: "full",
    examples: ["full", "empty", "fails"],
    description: "data of the home page",
  },
  popup: {
    initial: "picture",
    examples: ["picture", "page", "none"],
    description: "welcome pop-up of the home page: an image or HTML",
  },
  jackpot: {
    initial: "amount",
    examples: ["amount", "none", "busy"],
    description: "response to requests for the jackpot; busy: too many requests",
  },
  games: {
    initial: "own",
    examples: ["own", "foreign"],
    description: "foreign: games run on a game provider's own server, as usual; only works on this machine",
  },
  launch: {
    initial: "address",
    examples: ["address", "form", "frame", "redirect", "page"],
    description:
      "with games=foreign, the client gets the provider's URL, HTML that submits a form or contains an iframe, or a URL of the site that redirects or shows an iframe",
  },
  maker: {
    initial: "open",
    examples: ["open", "refused", "closed", "home", "cookie", "unframed"],
    description:
      "with games=foreign, the site refuses to start games, or the game provider is closed, redirects to the home page, identifies players only by a cookie, or forbids iframes",
  },
  payments: {
    initial: "own",
    examples: ["own", "foreign"],
    description:
      "foreign: players pay on a payment gateway's own server, as usual; only works on this machine",
  },
  company: {
    initial: "redirect",
    examples: ["redirect", "page"],
    description: "with payments=foreign, the gateway redirects to its payment page or responds with it",
  },
  lottery: { initial: "drawn", examples: ["drawn", "empty"], description: "lottery results of today" },
  settle: {
    initial: "15",
    examples: ["0", "2", "15", "120"],
    description: "seconds until a pending deposit or withdrawal is accepted or rejected",
  },
  decision: {
    initial: "accept",
    examples: ["accept", "reject"],
    description: "outcome of pending deposits and withdrawals",
  },
  withdrawals: {
    initial: "open",
    examples: ["open", "promotion"],
    description: "promotion: no withdrawals until the running promotion has ended",
  },
  gateways: {
    initial: "last",
    examples: ["last", "first"],
    description: "position of the payment gateways among the deposit methods",
  },
  depositPromotions: {
    initial: "offered",
    examples: ["offered", "running", "none"],
    description: "promotions for deposits: offered, blocked by a running one, or not for this player",
  },
  accounts: {
    initial: "open",
    examples: ["open", "changed", "offline", "closed"],
    description: "first account of each manual deposit method; changed: with another account number",
  },
  rate: { initial: "16327.564125", examples: ["16327.564125", "16150.2"], description: "rupiah per USDT" },
  depositPopup: {
    initial: "none",
    examples: ["none", "picture"],
    description: "pop-up banner on the deposit page",
  },
  money: {
    initial: "works",
    examples: ["works", "fails"],
    description: "fails: server errors for deposits, withdrawals and receiving accounts",
  },
  refusal: {
    initial: "none",
    examples: ["none", "s", "status", "success", "errors", "html", "firewall"],
    description: "refuses deposits, withdrawals, transfers and new accounts, with a response in this format",
  },
  otpReferral: {
    initial: "1",
    examples: ["1", "0"],
    description: "0: players who apply as referrers can only verify an e-mail address",
  },
  gone: {
    initial: "0",
    examples: ["0", "1"],
    description: "1: the back office reports that the site has moved (410)",
  },
  delay: {
    initial: "0",
    examples: ["0", "800", "5000"],
    description: "delay of all responses, in milliseconds",
  },
  slowRequests: {
    initial: "",
    examples: ["", "withdraw-submit", "deposits_store"],
    description: "back-office paths whose requests arrive five seconds late",
  },
  slowResponses: {
    initial: "",
    examples: ["", "transfertoZUD", "login"],
    description: "paths that process requests at once, but respond five seconds late",
  },
  garbage: {
    initial: "",
    examples: ["", "transfertoZUD", "login"],
    description: "paths that process requests, but respond with a web page",
  },
  withoutData: {
    initial: "",
    examples: ["", "checkBonusHistory", "getStatement"],
    description: 'paths that process requests, but respond without "data"',
  },
  lost: {
    initial: "",
    examples: ["", "transfertoZUD", "login"],
    description: "paths that process requests, but lose the connection before the response is complete",
  },
  gatewayTimeout: {
    initial: "",
    examples: ["", "deposits_store", "withdraw-submit"],
    description: "paths that process requests, but respond with a proxy's timeout (504)",
  },
  created: {
    initial: "",
    examples: ["", "deposits_store"],
    description: "paths that respond with status 201 instead of 200",
  },
  limited: {
    initial: "",
    examples: ["", "withdraw-submit", "login"],
    description: "paths that a rate limiter blocks (429)",
  },
  busy: {
    initial: "",
    examples: ["", "bank_details", "getZUDLotteryResults"],
    description: "paths that take five seconds, and then overwrite the session with its state from before",
  },
  login: {
    initial: "everybody",
    examples: ["everybody", "strangers"],
    description:
      "strangers: only guests can log in or register, and logged-in players are redirected to a web page",
  },
  unauthorized: {
    initial: "message",
    examples: ["message", "plain"],
    description: 'how guests are refused (401): with a message for players, or only with "Unauthenticated."',
  },
  down: {
    initial: "0",
    examples: ["0", "1"],
    description: "1: the server doesn't respond, except for this page",
  },
} satisfies Record<string, { initial: string; examples: string[]; description: string }>;

/**
 * A union of the literal names, such as "template" or "delay". This works because the table is
 * checked with `satisfies`, which tests the shape of the entries but keeps their keys. If the
 * table were declared as a `Record<string, ...>` instead, this type would be plain `string`, and a
 * misspelled setting name would compile. Renaming a key in the table makes the compiler point out
 * the typed code that still uses the old name.
 */
export type SettingName = keyof typeof settingTable;
/**
 * Values are text, even those that look like numbers or switches, so code has to compare or
 * convert them explicitly. The text "0" is truthy in JavaScript: a plain `if (settings.gone)`
 * would also run for "0", whereas `settings.gone === "1"` does what the description says. The
 * object is mutable, and the tests assign to it while the server runs. Code that should follow
 * such a change must read the setting at each request instead of keeping a copy, as `needsAccount`
 * in the registration does.
 */
export type Settings = Record<SettingName, string>;

/**
 * `Object.keys` returns `string[]`, so the cast restores the literal names. It holds because the
 * table is declared with exactly these keys. The order is that of the table, from `template` to
 * `down`, since none of the names looks like an array index, which JavaScript would put first.
 */
export const settingNames = Object.keys(settingTable) as SettingName[];

/**
 * Narrows any text, such as a parameter name, to a setting name, so that it can be used as a key
 * of `Settings`. `Object.hasOwn` ignores inherited properties: with the `in` operator,
 * "constructor" and "toString" would count as settings. Upper and lower case matter, so
 * "bottomBar" is a setting and "bottombar" is not.
 */
export const isSetting = (name: string): name is SettingName => Object.hasOwn(settingTable, name);

/**
 * Goes through the names of the table rather than those of the overrides, so the result has a
 * value for each setting and drops unknown names. For example, `{ delay: "800" }` gives a delay of
 * "800", the theme "2" and the initial value of all others. Because of `||`, an override without
 * any text falls back to the initial value, too, but "0" is kept: `{ status: "0" }` does close the
 * site. Each call returns a new object, so changing it affects neither the table nor other sets of
 * settings.
 */
export const createSettings = (overrides: Partial<Settings>): Settings =>
  Object.fromEntries(
    settingNames.map((name) => [name, overrides[name] || settingTable[name].initial]),
  ) as Settings;
