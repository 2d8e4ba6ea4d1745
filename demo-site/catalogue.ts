type Entry = {
  name: string;
  brand: string;
  /** Fields that differ from those of a plain game. */
  more?: Record<string, unknown>;
};

const game = (name: string, brand: string, more?: Entry["more"]): Entry => ({ name, brand, more });

const entries: Record<string, Entry[]> = {
  slots: [
    game("Ruby Reels", "pragmatic-play"),
    game("Jester Studio", "joker-gaming"),
    game("Grand Arcade", "grand-arcade"),
    game("Cherry Orchard", "cherry-orchard"),
    game("Silent Spin", "silent-spin"),
    game("Turtle Bay", "turtle-bay"),
    game("Clover Play", "simpleplay"),
    game("Tempo Games", "realtime-gaming"),
  ],
  live: [
    game("Evening Roulette", "evening-roulette", { isLive: true }),
    game("Baccarat Lounge", "baccarat-lounge", { isLive: "true" }),
    game("Wheel Of Colours", "wheel-of-colours"),
    game("Blackjack Terrace", "blackjack-terrace", { isLive: true }),
  ],
  sports: [
    game("Stadium Sports", "stadium-sports"),
    game("Victory Sports", "sbo"),
    game("Corner Flag", "corner-flag", { maintenance: "1" }),
    game("Virtual League", "virtual-league"),
    game("Night Racing", "night-racing"),
  ],
  keno: [
    game("Classic Keno", "classic-keno"),
    game("Turbo Keno", "turbo-keno", { img_src: null }),
    game("Ocean Keno", "ocean-keno", { img_src: "missing-keno.png" }),
    game("Lucky Keno", "lucky-keno"),
    game("Moonlight Keno", "moonlight-keno"),
    game("Rainbow Keno", "rainbow-keno"),
  ],
  "3d-games": [
    game("Captain Bartholomew And The Seven Lanterns Of The Southern Sea", "captain-bartholomew", {
      img_src: "captain-bartholomew.png",
    }),
    game("Crystal Cave", "crystal-cave"),
    game("Sky Islands", "sky-islands"),
    game("Robot Rally", "robot-rally"),
  ],
  casino: [
    game("Golden Hall", "golden-hall"),
    game("SKYWIND", "skywind"),
    game("Royal Token Club", "royal-token"),
    game("Source Casino", "source-casino"),
    game("Casino Collection", "casino-collection", { is_has_sub_games: true }),
    game("ZUD Live Casino", "zud-live", { category_slug: "zud-casino" }),
    game("Wallet Palace", "wallet-palace", { category_slug: "rovazoz" }),
    game("Members Salon", "members-salon", { block: "1" }),
  ],
  "fish-hunter": [
    game("Jester Fishing", "joker-gaming"),
    game("Coral Hunter", "coral-hunter"),
    game("Clover Fishing", "simpleplay"),
    game("Victory Fishing", "sbo"),
    game("Deep Net", "deep-net", { maintenance: 1 }),
    game("Pearl Diver", "pearl-diver", { block: 1 }),
  ],
  lottery: [
    game("Daily Numbers", "daily-numbers"),
    game("City Pools", "city-pools"),
    game("Four Digits", "four-digits"),
    game("Lucky Tickets", "lucky-tickets"),
  ],
  poker: [
    game("IDN Poker", "idn"),
    game("River Poker", "river-poker"),
    game("Table Of Nine", "table-of-nine"),
    game("Royal Flush", "royal-flush"),
  ],
  rng: [
    game("Lucky Dice", "lucky-dice"),
    game("Card Draw", "card-draw", { seq: undefined }),
    game("Thunder Dice", "thunder-dice"),
    game("Crystal Ball", "crystal-ball"),
  ],
  others: [
    game("Sunrise Arena", "sunrise-arena", { category: "cockfight" }),
    game("Village Arena", "village-arena", { category: "Cockfight" }),
    game("Number Wheel", "number-wheel", { category: "rng" }),
    game("Evening Bingo", "evening-bingo", { category: "bingo" }),
    game("Rainbow Wheel", "rainbow-wheel", { category: "RNG" }),
  ],
  cockfight: [
    game("Morning Arena", "morning-arena"),
    game("Island Arena", "island-arena"),
    game("Festival Arena", "festival-arena"),
    game("Harvest Arena", "harvest-arena"),
  ],
  "e-games": [
    game("Pixel Runner", "pixel-runner", { has_demo: true }),
    game("Puzzle Tower", "puzzle-tower", { hasDemo: 0 }),
    game("Tomorrow Town", "tomorrow-town", { isCO: "1", maintenance: "1" }),
    game("Market Match", "market-match"),
  ],
};

export type GameRecord = Record<string, unknown> & {
  game_id: number;
  game_name: string;
  game_code: string;
  brand_slug: string;
  category_slug: string;
};

/** The title in an image comes from its file name. */
export const imageNameOf = (name: string) => name.toLowerCase().replace(/\W+/g, "-");

const codeOf = (brand: string) => brand.replace(/[^a-z0-9]/g, "").toUpperCase();

/** All games, as the back office lists them: by category, under keys of its own. */
export const catalogue: Record<string, GameRecord[]> = Object.fromEntries(
  Object.entries(entries).map(([category, games], place) => [
    category,
    games.map(({ name, brand, more }, index) => ({
      game_id: (place + 1) * 100 + index,
      category,
      game_name: name,
      game_brand: name,
      game_code: codeOf(brand),
      maintenance: "0",
      self_maintenance: "0",
      status: 1,
      self_status: "1",
      maintenance_disabled: "0",
      status_disabled: "0",
      game_launch_link: "",
      // Texts, and not in the order in which the games come.
      seq: String(((index * 5) % games.length) + 1),
      brand_slug: brand,
      category_slug: category,
      display_name: name.replace(" Fishing", ""),
      img_src: `${index % 2 ? "" : "{{device}}/{{type}}/"}${imageNameOf(name)}.png`,
      img_src_large: `${imageNameOf(name)}-large.png`,
      block: "0",
      isPromoDisabled: 0,
      isCO: "0",
      group: "",
      is_has_sub_games: false,
      ...more,
    })),
  ]),
);

export const allGames = Object.values(catalogue).flat();

/** Some games say that they belong elsewhere: this is where they are listed. */
export const categoryOf = (game: GameRecord): string =>
  categorySlugs.find((slug) => catalogue[slug]?.includes(game)) ?? "";

/** The games as "games_data" has them; a category without games is an empty list there. */
export const gamesData = () => ({
  ...Object.fromEntries(
    Object.entries(catalogue).map(([category, games]) => [
      category,
      Object.fromEntries(games.map((record) => [record.game_code, record])),
    ]),
  ),
  vere4v: [],
});

export const categorySlugs = Object.keys(entries);

/** The game of the running event, with the slug of its provider. */
export const eventGame = { name: "Lucky Orchid", id: "1010004", provider: "joker-gaming" };
