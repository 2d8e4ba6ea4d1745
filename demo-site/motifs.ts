/*
 * Chooses a picture for a game, promotion or badge from the words of its name: an icon, a colour
 * scheme and a second icon to scatter around it. `findMotif` tries the joined name and then single
 * words in `motifs`, and names without a match get a neutral motif, picked by `getHash` so that
 * the same name keeps the same picture. A colour word at the start of the name can then replace
 * the colours. The list of icon names is built from both tables on loading, without the icons that
 * `casinoMotifs` has as keys.
 */
import { casinoMotifs } from "./casinoMotifs.ts";

/**
 * `satisfies` checks that each scheme has its three colours, but keeps the exact keys in the type.
 * With a plain `Record<string, ...>` annotation, `ColourScheme` would become `string`, and
 * misspelt schemes in the tables below would no longer fail the type check.
 */
export const colourSchemes = {
  ruby: ["#ff8a5c", "#d8132f", "#4a0316"],
  orange: ["#ffd35a", "#f2650c", "#6b1503"],
  amber: ["#fff0a0", "#f0a00c", "#7a3103"],
  lime: ["#e6ff7d", "#5cb41a", "#0c4a10"],
  green: ["#7dffb0", "#0c9a52", "#023a26"],
  teal: ["#8dfff0", "#0aa0a8", "#033a4d"],
  sky: ["#c4f5ff", "#1a9bf0", "#062f80"],
  blue: ["#7cc4ff", "#1f50e0", "#0a1259"],
  violet: ["#d9a0ff", "#7426dd", "#24085c"],
  magenta: ["#ffa6dc", "#e01a8c", "#56034a"],
  night: ["#8f9dff", "#3530a8", "#0d0a3d"],
  steel: ["#f2f8ff", "#6f8cb5", "#1a2a4d"],
} satisfies Record<string, [light: string, main: string, edge: string]>;

/**
 * Follows the keys above, so a new scheme can be used in motifs as soon as it is added there.
 * Removing one makes the type check point out the motifs and colour words that still use it.
 */
export type ColourScheme = keyof typeof colourSchemes;

/** An icon, the colours behind it, and a smaller icon that is scattered around it. */
export type Motif = readonly [icon: string, colours: ColourScheme, around: string];

/** Keys are single words, or whole names without spaces, as in the codes of game providers. */
const motifs: Record<string, Motif> = {
  // Codes of game providers, used as file names of their small logos.
  pragmaticplay: ["slot-machine", "ruby", "coin"],
  jokergaming: ["joker", "violet", "star"],
  simpleplay: ["four-leaf-clover", "amber", "coin"],
  realtimegaming: ["stopwatch", "magenta", "star"],
  sbo: ["trophy", "orange", "soccer-ball"],
  idn: ["cards", "green", "red-chip"],

  // Game providers and their games.
  rubyreels: ["slot-machine", "ruby", "coin"],
  jesterstudio: ["joker", "violet", "star"],
  jesterfishing: ["fishing-pole", "violet", "bubbles"],
  grandarcade: ["joystick", "teal", "star"],
  cherryorchard: ["cherries", "green", "coin"],
  silentspin: ["bell", "blue", "coin"],
  turtlebay: ["turtle", "sky", "coin"],
  cloverplay: ["four-leaf-clover", "amber", "coin"],
  cloverfishing: ["blowfish", "green", "bubbles"],
  tempogames: ["stopwatch", "magenta", "star"],
  victorysports: ["trophy", "orange", "soccer-ball"],
  victoryfishing: ["shark", "sky", "bubbles"],
  crystalball: ["crystal-ball", "violet", "star"],
  robotrally: ["robot", "orange", "star"],
  royalflush: ["crown", "violet", "cards"],
  goldenhall: ["classical-building", "ruby", "coin"],
  skywind: ["kite", "sky", "star"],
  sourcecasino: ["red-chip", "night", "coin"],
  casinocollection: ["red-chip", "green", "blue-chip"],
  zudlive: ["roulette", "violet", "red-chip"],
  virtualleague: ["trophy", "blue", "soccer-ball"],
  lanternolympus: ["red-paper-lantern", "violet", "coin"],
  paperdragons: ["dragon", "ruby", "coin"],
  captainbartholomew: ["ship", "teal", "coin"],
  riverpoker: ["blue-chip", "teal", "cards"],
  tableofnine: ["cards", "ruby", "blue-chip"],
  carddraw: ["cards", "blue", "red-chip"],
  islandarena: ["crossed-swords", "teal", "star"],
  festivalarena: ["trophy", "magenta", "star"],
  villagearena: ["crossed-swords", "green", "star"],
  luckykeno: ["four-leaf-clover", "teal", "lottery-balls"],
  moonlightkeno: ["full-moon", "night", "lottery-balls"],
  oceankeno: ["dolphin", "sky", "lottery-balls"],
  rainbowkeno: ["rainbow", "magenta", "lottery-balls"],
  luckytickets: ["four-leaf-clover", "green", "admission-tickets"],

  // Words for games.
  arcade: ["joystick", "teal", "star"],
  arena: ["rooster", "orange", "star"],
  baccarat: ["cards", "ruby", "red-chip"],
  bingo: ["lottery-balls", "magenta", "star"],
  blackjack: ["cards", "blue", "red-chip"],
  book: ["notebook-with-decorative-cover", "night", "gem-stone"],
  captain: ["ship", "teal", "coin"],
  card: ["cards", "blue", "red-chip"],
  carnival: ["performing-arts", "magenta", "star"],
  casino: ["red-chip", "green", "coin"],
  cave: ["gem-stone", "violet", "gem-stone"],
  comet: ["comet", "night", "star"],
  coralhunter: ["tropical-fish", "blue", "bubbles"],
  dice: ["game-die", "ruby", "coin"],
  digits: ["input-numbers", "magenta", "coin"],
  pearldiver: ["oyster", "teal", "bubbles"],
  dragon: ["dragon-face", "ruby", "coin"],
  drums: ["long-drum", "green", "star"],
  fishing: ["fishing-pole", "sky", "bubbles"],
  flag: ["soccer-ball", "green", "star"],
  football: ["soccer-ball", "green", "star"],
  fruits: ["cherries", "lime", "coin"],
  garden: ["butterfly", "lime", "cherry-blossom"],
  harbour: ["sailboat", "blue", "bubbles"],
  island: ["desert-island", "orange", "coin"],
  islands: ["desert-island", "sky", "star"],
  joker: ["joker", "violet", "star"],
  keno: ["lottery-balls", "violet", "star"],
  lantern: ["red-paper-lantern", "violet", "coin"],
  lottery: ["admission-tickets", "blue", "coin"],
  match: ["shopping-cart", "amber", "coin"],
  moon: ["full-moon", "night", "star"],
  mountain: ["mount-fuji", "magenta", "cherry-blossom"],
  deepnet: ["octopus", "night", "bubbles"],
  numbers: ["admission-tickets", "blue", "coin"],
  ocean: ["dolphin", "sky", "bubbles"],
  orchid: ["hibiscus", "green", "cherry-blossom"],
  palace: ["japanese-castle", "violet", "coin"],
  phoenix: ["phoenix", "blue", "fire"],
  pirate: ["parrot", "violet", "coin"],
  poker: ["cards", "green", "red-chip"],
  pools: ["lottery-balls", "teal", "star"],
  racing: ["racing-car", "night", "star"],
  reels: ["slot-machine", "blue", "coin"],
  river: ["crocodile", "orange", "bubbles"],
  roulette: ["roulette", "green", "red-chip"],
  runner: ["alien-monster", "lime", "star"],
  salon: ["cocktail-glass", "magenta", "red-chip"],
  slots: ["slot-machine", "ruby", "coin"],
  spin: ["slot-machine", "violet", "coin"],
  sports: ["stadium", "blue", "soccer-ball"],
  stadium: ["stadium", "blue", "soccer-ball"],
  tea: ["teapot", "green", "cherry-blossom"],
  temple: ["hindu-temple", "teal", "coin"],
  tiger: ["tiger-face", "green", "coin"],
  tickets: ["admission-tickets", "green", "coin"],
  token: ["crown", "violet", "coin"],
  tower: ["castle", "sky", "puzzle-piece"],
  town: ["rocket", "night", "star"],
  wheel: ["fortune-wheel", "violet", "coin"],

  // Banners, promotions and messages.
  asf: ["handshake", "orange", "coin"],
  birthdaygift: ["birthday-cake", "magenta", "balloon"],
  bonus: ["wrapped-gift", "violet", "coin"],
  cashback: ["money-with-wings", "green", "coin"],
  cuti: ["wrapped-gift", "violet", "coin"],
  depositbonus: ["money-bag", "violet", "coin"],
  deposit: ["money-bag", "green", "coin"],
  deposits: ["money-bag", "blue", "coin"],
  friends: ["party-popper", "sky", "star"],
  gift: ["wrapped-gift", "teal", "coin"],
  hall: ["classical-building", "ruby", "star"],
  jackpot: ["money-bag", "ruby", "coin"],
  news: ["megaphone", "blue", "star"],
  players: ["party-popper", "blue", "star"],
  points: ["glowing-star", "night", "coin"],
  promotions: ["wrapped-gift", "magenta", "star"],
  races: ["horse-racing", "green", "star"],
  reload: ["money-bag", "ruby", "coin"],
  safety: ["locked-with-key", "teal", "star"],
  slip: ["receipt", "steel", "coin"],
  tournament: ["trophy", "violet", "star"],
  welcome: ["wrapped-gift", "violet", "coin"],
  winners: ["trophy", "ruby", "star"],
  works: ["light-bulb", "blue", "star"],
  care: ["shield", "teal", "star"],

  // Badges.
  amazon: ["parrot", "amber", "star"],
  authy: ["shield", "ruby", "star"],
  avathar: ["player", "violet", "star"],
  avatar: ["player", "violet", "star"],
  gold: ["1st-place-medal", "amber", "star"],
  googleauth: ["locked-with-key", "blue", "star"],
  hkgrand: ["hibiscus", "steel", "star"],
  partners: ["handshake", "blue", "star"],
  photo: ["smiling-face-with-sunglasses", "blue", "star"],
  pintu: ["mobile-phone", "blue", "star"],
  platinum: ["crown", "steel", "star"],
  pool: ["lion", "ruby", "star"],
  ppslot: ["slot-machine", "ruby", "coin"],
  profile: ["player", "blue", "star"],
  rebate: ["money-with-wings", "green", "coin"],
  regular: ["3rd-place-medal", "orange", "star"],
  medalregular: ["blank-medal", "orange", "star"],
  "4dshanghai": ["dragon-face", "amber", "star"],
  silver: ["2nd-place-medal", "steel", "star"],
  toto: ["four-leaf-clover", "teal", "star"],
  trophy: ["trophy", "violet", "star"],
  vere4v: ["crown", "ruby", "star"],
  win: ["trophy", "amber", "star"],
};

/** For names without a known word. */
const neutralMotifs: Motif[] = [
  ["gem-stone", "violet", "star"],
  ["crown", "ruby", "coin"],
  ["glowing-star", "blue", "star"],
  ["four-leaf-clover", "amber", "coin"],
  ["crystal-ball", "teal", "star"],
];

/**
 * Colours by the first word of a name. They replace the motif's own colours, so a "golden lantern" is amber. If the
 * whole name is a key of `motifs`, the motif keeps its colours.
 */
const colourWords = new Map<string, ColourScheme>([
  ["ancient", "orange"],
  ["crimson", "ruby"],
  ["dancing", "magenta"],
  ["emerald", "green"],
  ["frozen", "sky"],
  ["golden", "amber"],
  ["harvest", "lime"],
  ["hidden", "night"],
  ["little", "lime"],
  ["lucky", "teal"],
  ["morning", "sky"],
  ["northern", "blue"],
  ["quiet", "violet"],
  ["rainbow", "magenta"],
  ["royal", "violet"],
  ["thunder", "night"],
  ["village", "green"],
  ["wild", "orange"],
]);

/**
 * Takes the first and third entry of each motif and skips the colours between them. Names repeat,
 * since "coin" or "star" surrounds many icons, so a caller that needs each name once has to remove
 * duplicates. Both tables must be initialised above this line, because it runs while the module
 * loads.
 */
export const iconNames = [...Object.values(motifs), ...neutralMotifs]
  .flatMap(([icon, , around]) => [icon, around])
  .filter((icon) => !Object.hasOwn(casinoMotifs, icon));

/** Stable hash of a string. */
export const getHash = (text: string): number => {
  // An empty text returns this starting value, 7. For "ab" the steps are 7 * 31 + 97 = 314, then
  // 314 * 31 + 98 = 9832. Another starting value or factor would give many names without a known
  // word a different picture.
  let hash = 7;
  // The remainder after every letter keeps the value between 0 and 9972, so the next product stays
  // a small, exact integer. The loop goes by whole characters, but `charCodeAt(0)` reads just the
  // first UTF-16 unit, so emoji that share that unit count as the same letter.
  for (const letter of text) hash = (hash * 31 + letter.charCodeAt(0)) % 9973;
  return hash;
};

/**
 * Finds the motif for the words of a name, in lower case. If `motifs` doesn't contain the whole name, the last known
 * word decides. A "golden lantern" therefore gets the motif of "lantern".
 */
export const findMotif = (words: string[]): Motif => {
  // The candidates are the joined name, then the words from last to first. For "golden lantern"
  // they are "goldenlantern", "lantern" and "golden", and "lantern" is the first that is a key.
  // `toReversed` copies the list, so the caller's order survives for the colour word below.
  // `Object.hasOwn` keeps words such as "constructor" from matching inherited properties. Without
  // a match, `key` is undefined.
  const key = [words.join(""), ...words.toReversed()].find((word) => Object.hasOwn(motifs, word));
  // Without a known word, the hash picks from the five neutral motifs: "a" has the hash 314, and
  // 314 % 5 = 4 selects the crystal ball. `join()` puts commas between the words here, unlike the
  // joined key above, so "ab c" and "a bc" are hashed as different texts. The cast holds as long
  // as the neutral list isn't empty.
  const [icon, colours, around] =
    (key && motifs[key]) || (neutralMotifs[getHash(words.join()) % neutralMotifs.length] as Motif);
  // True only if the joined name itself was found, which includes a known name of one word. It is
  // false for neutral motifs, because an undefined `key` never equals a string, so a colour word
  // applies to them too.
  const isNamed = key === words.join("");
  // Only the first word can change the colours, and both icons stay. "lucky dice" turns from ruby
  // to teal, while "lucky tickets" stays green because "luckytickets" is a key. An empty list of
  // words looks up "", which isn't a colour word, and so keeps the neutral colours.
  return [icon, (!isNamed && colourWords.get(words[0] ?? "")) || colours, around];
};
