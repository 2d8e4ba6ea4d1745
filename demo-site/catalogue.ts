/**
 * Expands a short list of games into the full records that the back office would send, and offers
 * them by category, as one flat list and as objects keyed by game code. Each entry has only a
 * name, a brand and the fields that differ; the defaults are filled in once, when the module
 * loads. All exports share the same record objects, and `findCategory` relies on this because it
 * compares by identity. The order of the categories and games determines the numeric IDs.
 */
type Entry = {
  /**
   * Image file names are made from this, too: "Ruby Reels" gives "ruby-reels.png" and
   * "ruby-reels-large.png". The display name leaves out " Fishing", so "Jester Fishing" is shown
   * as "Jester".
   */
  name: string;
  /**
   * Becomes `brand_slug` unchanged, and `game_code` in a shortened form. It may occur again in
   * another category, as "joker-gaming" does in slots and fish-hunter.
   */
  brand: string;
  /** Fields that differ from the defaults. */
  overrides?: Record<string, unknown>;
};

/**
 * Overrides are spread last and win over the defaults. Without them, spreading `undefined` adds
 * nothing. A field that is explicitly `undefined`, like `seq` of "Card Draw", replaces the default
 * and is then missing from the JSON.
 */
const createEntry = (name: string, brand: string, overrides?: Entry["overrides"]): Entry => ({
  name,
  brand,
  overrides,
});

/**
 * The order matters: a category inserted in the middle changes the IDs of all games after it, as
 * well as the category numbers that are derived from `categorySlugs`. The position `seq` also
 * depends on the number of games. The six games of keno get 1, 6, 5, 4, 3 and 2.
 */
const entries: Record<string, Entry[]> = {
  slots: [
    createEntry("Ruby Reels", "pragmatic-play"),
    createEntry("Jester Studio", "joker-gaming"),
    createEntry("Grand Arcade", "grand-arcade"),
    createEntry("Cherry Orchard", "cherry-orchard"),
    createEntry("Silent Spin", "silent-spin"),
    createEntry("Turtle Bay", "turtle-bay"),
    createEntry("Clover Play", "simpleplay"),
    createEntry("Tempo Games", "realtime-gaming"),
  ],
  live: [
    createEntry("Evening Roulette", "evening-roulette", { isLive: true }),
    createEntry("Baccarat Lounge", "baccarat-lounge", { isLive: "true" }),
    createEntry("Wheel Of Colours", "wheel-of-colours"),
    createEntry("Blackjack Terrace", "blackjack-terrace", { isLive: true }),
  ],
  sports: [
    createEntry("Stadium Sports", "stadium-sports"),
    createEntry("Victory Sports", "sbo"),
    createEntry("Corner Flag", "corner-flag", { maintenance: "1" }),
    createEntry("Virtual League", "virtual-league"),
    createEntry("Night Racing", "night-racing"),
  ],
  keno: [
    createEntry("Classic Keno", "classic-keno"),
    createEntry("Turbo Keno", "turbo-keno"),
    createEntry("Ocean Keno", "ocean-keno"),
    createEntry("Lucky Keno", "lucky-keno"),
    createEntry("Moonlight Keno", "moonlight-keno"),
    createEntry("Rainbow Keno", "rainbow-keno"),
  ],
  "3d-games": [
    createEntry("Captain Bartholomew And The Seven Lanterns Of The Southern Sea", "captain-bartholomew", {
      img_src: "captain-bartholomew.png",
    }),
    createEntry("Crystal Cave", "crystal-cave"),
    createEntry("Sky Islands", "sky-islands"),
    createEntry("Robot Rally", "robot-rally"),
  ],
  casino: [
    createEntry("Golden Hall", "golden-hall"),
    createEntry("SKYWIND", "skywind"),
    createEntry("Royal Token Club", "royal-token"),
    createEntry("Source Casino", "source-casino"),
    createEntry("Casino Collection", "casino-collection", { is_has_sub_games: true }),
    createEntry("ZUD Live Casino", "zud-live", { category_slug: "zud-casino" }),
    createEntry("Wallet Palace", "wallet-palace", { category_slug: "rovazoz" }),
    createEntry("Members Salon", "members-salon", { block: "1" }),
  ],
  "fish-hunter": [
    createEntry("Jester Fishing", "joker-gaming"),
    createEntry("Coral Hunter", "coral-hunter"),
    createEntry("Clover Fishing", "simpleplay"),
    createEntry("Victory Fishing", "sbo"),
    createEntry("Deep Net", "deep-net", { maintenance: 1 }),
    createEntry("Pearl Diver", "pearl-diver", { block: 1 }),
  ],
  lottery: [
    createEntry("Daily Numbers", "daily-numbers"),
    createEntry("City Pools", "city-pools"),
    createEntry("Four Digits", "four-digits"),
    createEntry("Lucky Tickets", "lucky-tickets"),
  ],
  poker: [
    createEntry("IDN Poker", "idn"),
    createEntry("River Poker", "river-poker"),
    createEntry("Table Of Nine", "table-of-nine"),
    createEntry("Royal Flush", "royal-flush"),
  ],
  rng: [
    createEntry("Lucky Dice", "lucky-dice"),
    createEntry("Card Draw", "card-draw", { seq: undefined }),
    createEntry("Thunder Dice", "thunder-dice"),
    createEntry("Crystal Ball", "crystal-ball"),
  ],
  others: [
    createEntry("Sunrise Arena", "sunrise-arena", { category: "cockfight" }),
    createEntry("Village Arena", "village-arena", { category: "Cockfight" }),
    createEntry("Number Wheel", "number-wheel", { category: "rng" }),
    createEntry("Evening Bingo", "evening-bingo", { category: "bingo" }),
    createEntry("Rainbow Wheel", "rainbow-wheel", { category: "RNG" }),
  ],
  cockfight: [
    createEntry("Morning Arena", "morning-arena"),
    createEntry("Island Arena", "island-arena"),
    createEntry("Festival Arena", "festival-arena"),
    createEntry("Harvest Arena", "harvest-arena"),
  ],
  "e-games": [
    createEntry("Pixel Runner", "pixel-runner", { has_demo: true }),
    createEntry("Puzzle Tower", "puzzle-tower", { hasDemo: 0 }),
    createEntry("Tomorrow Town", "tomorrow-town", { isCO: "1", maintenance: "1" }),
    createEntry("Market Match", "market-match"),
  ],
};

/**
 * Other fields are `unknown`, because overrides vary their types: `maintenance` can be "1" or 1,
 * and `isLive` can be true or "true". Code that reads them has to handle each form.
 */
export type GameRecord = Record<string, unknown> & {
  /**
   * The category's position times 100, plus the index of the game: "Turtle Bay" is the sixth slot
   * game and gets 105, and the live games start at 200. More than 100 games in a category would
   * run into the IDs of the next one.
   */
  game_id: number;
  game_name: string;
  /**
   * Has to be unique within a category, because `createGamesData` uses it as the key and a later
   * game would replace an earlier one. It isn't unique across categories: JOKERGAMING exists
   * twice.
   */
  game_code: string;
  brand_slug: string;
  /**
   * Usually the category that lists the game, but an override can change it: "ZUD Live Casino" is
   * listed in casino and has "zud-casino" here.
   */
  category_slug: string;
};

/** Returns the file name of an image, without its extension. The server draws the words of the file name as a title. */
export const toImageName = (name: string) => name.toLowerCase().replace(/\W+/g, "-");

/**
 * Characters are removed before the conversion to upper case, so "joker-gaming" becomes
 * "JOKERGAMING". Capital letters in a brand would be lost, so brands have to be in lower case.
 */
const toGameCode = (brand: string) => brand.replace(/[^a-z0-9]/g, "").toUpperCase();

/** All games by category, in the format of the back office. */
export const catalogue: Record<string, GameRecord[]> = Object.fromEntries(
  Object.entries(entries).map(([category, games], categoryIndex) => [
    category,
    games.map(({ name, brand, overrides }, index) => ({
      game_id: (categoryIndex + 1) * 100 + index,
      category,
      game_name: name,
      game_brand: name,
      game_code: toGameCode(brand),
      maintenance: "0",
      self_maintenance: "0",
      status: 1,
      self_status: "1",
      maintenance_disabled: "0",
      status_disabled: "0",
      game_launch_link: "",
      // Positions are strings. In some categories, they differ from the order of this list.
      seq: String(((index * 5) % games.length) + 1),
      brand_slug: brand,
      category_slug: category,
      display_name: name.replace(" Fishing", ""),
      img_src: `${index % 2 ? "" : "{{device}}/{{type}}/"}${toImageName(name)}.png`,
      img_src_large: `${toImageName(name)}-large.png`,
      block: "0",
      isPromoDisabled: 0,
      isCO: "0",
      group: "",
      is_has_sub_games: false,
      ...overrides,
    })),
  ]),
);

/**
 * Contains the records of `catalogue` themselves, in the same order. `findCategory` finds these,
 * but returns an empty string for a copy of a record.
 */
export const allGames = Object.values(catalogue).flat();

/** Returns the category that lists the game. The game's own record may contain another category. */
export const findCategory = (game: GameRecord): string =>
  categorySlugs.find((slug) => catalogue[slug]?.includes(game)) ?? "";

/** Creates "games_data" of the common data. A category without games is an empty array instead of an object. */
export const createGamesData = () => ({
  ...Object.fromEntries(
    Object.entries(catalogue).map(([category, games]) => [
      category,
      Object.fromEntries(games.map((record) => [record.game_code, record])),
    ]),
  ),
  vere4v: [],
});

/**
 * `findCategory` is defined above this line, which works because it reads the slugs only when it's
 * called. A call while this module is still loading, before this line, would throw an error.
 */
export const categorySlugs = Object.keys(entries);

/** Game of the running event, with the slug of the game's provider. */
export const eventGame = { name: "Lucky Orchid", id: "1010004", provider: "joker-gaming" };
