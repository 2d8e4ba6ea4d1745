import templates from "../src/theme/templates.json" with { type: "json" };

/** What /site/demo?NAME=VALUE changes until the site starts again, with a few values worth trying. */
export const settingTable = {
  template: {
    start: "tarvel",
    try: Object.keys(templates),
    about: "the site's template",
  },
  theme: { start: "2", try: ["0", "2", "5", "7", "14", "20", "28"], about: "the number of its colours" },
  site: { start: "DEMO247", try: ["DEMO247", "HX5QWRT", "UMZEKD4", "F8TRNJB"], about: "its site code" },
  version: { start: "1.0.0", try: ["1.0.0", "99.0.0"], about: "the newest version of the Android package" },
  apk: { start: "there", try: ["there", "missing"], about: "the file of that version" },
  status: { start: "1", try: ["1", "0"], about: "0: the site is closed" },
  common: {
    start: "whole",
    try: ["whole", "broken", "maintenance"],
    about: "the site's common data: half a reply, or the word with all replies that it is being worked on",
  },
  currency: { start: "IDR", try: ["IDR", "VND", "THB"], about: "in which it is paid" },
  categories: {
    start: "object",
    try: ["object", "list"],
    about: "the form in which it names its categories",
  },
  languages: { start: "five", try: ["five", "six", "none"], about: "how many it offers" },
  bottomBar: { start: "1", try: ["1", "0"], about: "0: no bottom menu" },
  register: {
    start: "steps",
    try: ["steps", "page", "plain"],
    about: "the form: in two steps, on one page, or without a bank account",
  },
  passwordRule: {
    start: "told",
    try: ["told", "untold"],
    about: "that for new passwords, with words for players or as a pattern alone",
  },
  captcha: { start: "usual", try: ["usual", "wide", "high"], about: "the picture with the code to copy" },
  home: { start: "full", try: ["full", "empty", "fails"], about: "the lists and figures of the home page" },
  popup: {
    start: "picture",
    try: ["picture", "page", "none"],
    about: "the banner that greets a player there",
  },
  jackpot: { start: "amount", try: ["amount", "none", "busy"], about: "the answer when it is asked for" },
  games: {
    start: "own",
    try: ["own", "foreign"],
    about: "foreign: a maker with a server of his own has them, as is usual; only on this machine",
  },
  launch: {
    start: "address",
    try: ["address", "form", "frame", "redirect", "page"],
    about:
      "how the site leads there: by his address, a document that posts itself or frames the game, or an address of its own that does",
  },
  maker: {
    start: "open",
    try: ["open", "refused", "closed", "home", "cookie", "unframed"],
    about:
      "the site refuses his games, he does or sends players home; he knows them by a cookie only, or lets no frame show him",
  },
  payments: {
    start: "own",
    try: ["own", "foreign"],
    about: "foreign: a company on another server takes them, as is usual; only on this machine",
  },
  company: {
    start: "redirect",
    try: ["redirect", "page"],
    about: "how that one answers a player: it leads on to its page, or shows it at once",
  },
  lottery: { start: "drawn", try: ["drawn", "empty"], about: "the results of the day" },
  settle: { start: "15", try: ["0", "2", "15", "120"], about: "seconds until money that waits is decided" },
  decision: { start: "accept", try: ["accept", "reject"], about: "what then comes of it" },
  withdrawals: {
    start: "open",
    try: ["open", "promotion"],
    about: "promotion: none before the running promotion has ended",
  },
  gateways: { start: "last", try: ["last", "first"], about: "their place among the ways to pay in" },
  depositPromotions: {
    start: "offered",
    try: ["offered", "running", "none"],
    about: "with a deposit: to choose, one that still runs, or not for this player",
  },
  accounts: {
    start: "open",
    try: ["open", "changed", "offline", "closed"],
    about: "the first of each kind that players pay to by hand; changed: another number",
  },
  rate: { start: "16327.564125", try: ["16327.564125", "16150.2"], about: "rupiah for a USDT" },
  depositPopup: { start: "none", try: ["none", "picture"], about: "a banner over the ways to pay in" },
  money: { start: "works", try: ["works", "fails"], about: "deposits, withdrawals and receiving accounts" },
  refusal: {
    start: "none",
    try: ["none", "s", "status", "success", "errors", "html", "firewall"],
    about: "nothing that moves money is taken: how the site says so",
  },
  otpReferral: {
    start: "1",
    try: ["1", "0"],
    about: "0: only an e-mail address proves who wants to be a referrer",
  },
  gone: { start: "0", try: ["0", "1"], about: "1: the back office says that it has moved (410)" },
  delay: {
    start: "0",
    try: ["0", "800", "5000"],
    about: "milliseconds by which all answers of the site come later",
  },
  late: {
    start: "",
    try: ["", "withdraw-submit", "deposits_store"],
    about: "paths of the back office whose requests take five seconds to reach it",
  },
  slow: {
    start: "",
    try: ["", "transfertoZUD", "login"],
    about: "paths that are done at once, but whose answers take five seconds longer",
  },
  garbage: {
    start: "",
    try: ["", "transfertoZUD", "login"],
    about: "paths that do as they are asked, but a web page answers",
  },
  bare: {
    start: "",
    try: ["", "checkBonusHistory", "getStatement"],
    about: 'paths that do as they are asked, but answer without "data"',
  },
  lost: { start: "", try: ["", "transfertoZUD", "login"], about: "the same, but no answer comes at all" },
  cutOff: {
    start: "",
    try: ["", "deposits_store", "withdraw-submit"],
    about: "the same, but whoever stands before the site has stopped waiting (504, with words of its own)",
  },
  created: { start: "", try: ["", "deposits_store"], about: "paths that answer 201 in place of 200" },
  limited: {
    start: "",
    try: ["", "withdraw-submit", "login"],
    about: "paths that a limiter before the site turns away (429)",
  },
  busy: {
    start: "",
    try: ["", "bank_details", "getZUDLotteryResults"],
    about:
      "paths over which the site sits for five seconds: it then writes the session back as it was before",
  },
  login: {
    start: "everybody",
    try: ["everybody", "strangers"],
    about: "who may log in or register; strangers: whoever is in, or halfway in, is led to a web page",
  },
  unknownPlayer: {
    start: "told",
    try: ["told", "bare"],
    about: "what strangers are told who ask for a player's things; bare: no more than 401 and a word",
  },
  down: { start: "0", try: ["0", "1"], about: "1: nothing answers but this page" },
} satisfies Record<string, { start: string; try: string[]; about: string }>;

export type SettingName = keyof typeof settingTable;
export type Settings = Record<SettingName, string>;

export const settingNames = Object.keys(settingTable) as SettingName[];

export const isSetting = (name: string): name is SettingName => Object.hasOwn(settingTable, name);

export const settingsAtStart = (chosen: Partial<Settings>): Settings =>
  Object.fromEntries(
    settingNames.map((name) => [name, chosen[name] || settingTable[name].start]),
  ) as Settings;
