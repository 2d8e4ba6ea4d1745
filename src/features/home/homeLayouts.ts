/*
 * Describes the home page of each template as data: which sections it has, in which order and with
 * which options. A section is either a plain name or an object whose `show` names it and whose
 * other fields are its options; `box` and `when` hold further sections. `homeLayouts` can be
 * looked up with any string, while `satisfies` makes the type check fail if a template in
 * `templates.json` has no layout or a layout has no template. `hasTabs` tells from the same data
 * whether the tab sections must be loaded before rendering.
 */
import type templates from "~/theme/templates.json";

/**
 * Lists that a layout can name directly. `hotRecommendedGames` isn't among them; `GameTabs` shows
 * it under "All".
 */
type Games = "hotGames" | "newGames" | "recommendedGames";
/**
 * Used both to pick the list of a ticker and as the condition of `when`. The two may differ:
 * `mastiv` tests `lastWithdrawals` and so hides its deposits too if there are no withdrawals.
 */
export type TransactionSource = "lastDeposits" | "lastWithdrawals";
/**
 * Design of a `games` section. It is independent of the list: `hotGames` is a `captionedRow` in
 * `tarvel` and a `list` in `garvo`.
 */
export type GamesLook =
  | "captionedRow"
  | "captionedSlides"
  | "namedRow"
  | "circles"
  | "pictures"
  | "tagged"
  | "casinoRow"
  | "list"
  | "cards"
  | "casinoCards"
  | "largeCards"
  | "largeCasinoCards"
  | "providerCards";
/**
 * These names are also the keys of `tabContents` in `GameTabs`, where a new tab needs an entry
 * before the types check. They serve as text keys as well, so changing the spelling changes the
 * lookup.
 */
export type GameTab = "All" | "Recommendation" | "Popular Games";
/**
 * Named after templates but not tied to them: `pelvar` and `ludren` also use "colvey".
 */
export type InfoLook = "tarvel" | "colvey" | "druma" | "yurel" | "garvo";
/** Design options for a list of the latest transactions. */
export type TickerLook = {
  /**
   * The flags can only be true. To turn one off, leave it out, as false doesn't pass the type
   * check.
   */
  amountBox?: true;
  dividers?: true;
  underline?: true;
  roomy?: true;
  inset?: true;
  footerDot?: true;
  left?: true;
  avatarFrame?: true;
  /** Gives even and odd rows different boxes or different backgrounds. */
  alternate?: "boxes" | "fills";
  row?: "plain" | "deposit" | "withdrawal";
  /**
   * Set together with `rowHeight` where a layout needs its own size: 4 rows of 70 in `pelvar`, 2
   * rows of 81 in `garvo`.
   */
  rows?: number;
  rowHeight?: number;
  titleSize?: number;
};
/** Frame around several sections. With "joined", they look like a single panel. */
export type Frame =
  | "joined"
  | "band"
  | "closing"
  | "headedPicture"
  | "picture"
  | "panel"
  | "bar"
  | "gameCard"
  | "deposits"
  | "card";

/** Sections without options. */
export type TopSection = "banners" | "announcement" | "guest" | "categories" | "line";
/**
 * Includes the top sections, so these may also stand in `below`, like "line" in `bramo` or
 * "announcement" in `belmot`. The reverse isn't possible: `top` accepts nothing but a
 * `TopSection`, because it is shown before the home view has loaded.
 */
export type PlainSection =
  | TopSection
  | "jackpot"
  | "lottery"
  | "service"
  | "highlights"
  | "topPlayers"
  | "advantages"
  | "hotAndCategories"
  | "transactionTabs"
  | "gameBrowser"
  | "providerLogos"
  | "infoLinks"
  | "partners"
  | "decorativeBars"
  | "copyright";

/** Sections with options, which differ between the layouts. */
export type SectionOptions = {
  /**
   * `heading` is optional here, and `corvun` leaves it out. The paged and endless variants below
   * require one.
   */
  games: { games: Games; look: GamesLook; heading?: string };
  gameTabs: { tabs: GameTab[] };
  pagesOfEight: { games: Games; heading: string };
  endlessStrip: { games: Games; heading: string };
  pagesOfSix: { games: Games; heading: string; type: "Recommended" | "popular" };
  ticker: { source: TransactionSource; look?: TickerLook };
  winners: { heading: string };
  withdrawals: { heading: string };
  /**
   * Also a plain section: most layouts write "service", while `fennic` uses this form to add a
   * heading.
   */
  service: { heading: string };
  stats: { look: "circles" | "framed" | "glyphs" };
  homeInfo: { look: "picture" | "titled" | "captioned"; heading?: string };
  info: { look: InfoLook };
  contact: { look: "wide" | "icons" | "plain" | "compact" };
  /**
   * `logo` is independent of the template: `wenbar` uses the one of `mastiv`, and `zepran` that of
   * `druma`.
   */
  footer: { logo: string; paymentFirst?: true };
  /**
   * The nested list may hold any section, even another box. `hasTabs` doesn't look inside it.
   */
  box: { frame: Frame; sections: Section[] };
  /** Only shows `sections` if the list `source` has entries. */
  when: { source: TransactionSource; sections: Section[] };
};

/**
 * Builds one object type per name and then joins them into a union, so that `show` decides which
 * options are allowed. `SectionWithOptions<"info">` is `{ show: "info" }` with a `look` of type
 * `InfoLook`; without an argument, the result covers every name in `SectionOptions`.
 */
export type SectionWithOptions<Name extends keyof SectionOptions = keyof SectionOptions> = {
  [Each in Name]: { show: Each } & SectionOptions[Each];
}[Name];
export type Section = PlainSection | SectionWithOptions;
/** `top` is shown immediately, `below` when the home view has loaded. */
type Layout = { background?: "none" | "noPicture"; top: TopSection[]; below: Section[] };

/**
 * The usual start of a page. Several layouts share this very array, so it must not be changed in
 * place; `ludren` and `garvo` copy it to add a line at the end.
 */
const top: TopSection[] = ["banners", "announcement", "guest", "categories"];
/**
 * Deposits come first, and both tickers get the same look. Layouts that need another order or two
 * different looks write the tickers out, as `tobrin` and `druma` do. The result is an array, so it
 * is spread into `below` or passed as the `sections` of a box.
 */
const tickerSections = (look: TickerLook): Section[] => [
  { show: "ticker", source: "lastDeposits", look },
  { show: "ticker", source: "lastWithdrawals", look },
];
const footerBand = (logo: string): Section => ({
  show: "box",
  frame: "band",
  sections: [{ show: "footer", logo }, "copyright"],
});
/**
 * Kept apart from `homeLayouts` because `quendo` uses the same object: any change here shows in
 * both templates. Unlike the shared `top`, it puts the guest section before the announcement.
 */
const bramo: Layout = {
  background: "none",
  top: ["banners", "guest", "announcement", "categories"],
  below: [
    "jackpot",
    "line",
    "hotAndCategories",
    "line",
    { show: "ticker", source: "lastDeposits" },
    { show: "ticker", source: "lastWithdrawals", look: { footerDot: true } },
    "service",
    "line",
    "advantages",
    "line",
    "infoLinks",
    "line",
    { show: "contact", look: "icons" },
    { show: "footer", logo: "bramo" },
    "copyright",
  ],
};

/** Home page layout of each template, from top to bottom. */
export const homeLayouts: Record<string, Layout> = {
  tarvel: {
    top,
    below: [
      "jackpot",
      "lottery",
      { show: "games", games: "hotGames", look: "captionedRow", heading: "Hot Games" },
      { show: "games", games: "newGames", look: "captionedRow", heading: "New Games" },
      { show: "stats", look: "circles" },
      { show: "info", look: "tarvel" },
      { show: "contact", look: "wide" },
      { show: "footer", logo: "tarvel" },
      "copyright",
    ],
  },
  bramo,
  quendo: bramo,
  pelvar: {
    top,
    below: [
      { show: "pagesOfEight", games: "hotGames", heading: "Popular games" },
      { show: "endlessStrip", games: "newGames", heading: "New games" },
      ...tickerSections({
        alternate: "fills",
        amountBox: true,
        inset: true,
        rows: 4,
        rowHeight: 70,
        titleSize: 22,
      }),
      "jackpot",
      { show: "homeInfo", look: "titled" },
      { show: "box", frame: "joined", sections: ["service", { show: "info", look: "colvey" }] },
      { show: "footer", logo: "pelvar" },
      "copyright",
    ],
  },
  ludren: {
    top: [...top, "line"],
    below: [
      "jackpot",
      { show: "games", games: "recommendedGames", look: "circles", heading: "hotProvider" },
      {
        show: "box",
        frame: "picture",
        sections: [{ show: "games", games: "hotGames", look: "pictures", heading: "Hot Games" }],
      },
      "transactionTabs",
      { show: "homeInfo", look: "titled" },
      {
        show: "box",
        frame: "joined",
        sections: [
          { show: "stats", look: "framed" },
          { show: "contact", look: "compact" },
          { show: "info", look: "colvey" },
        ],
      },
      { show: "footer", logo: "ludren" },
      "copyright",
    ],
  },
  mastiv: {
    top,
    below: [
      {
        show: "box",
        frame: "headedPicture",
        sections: [
          {
            show: "games",
            games: "recommendedGames",
            look: "casinoCards",
            heading: "Recommended Games",
          },
          { show: "games", games: "hotGames", look: "cards", heading: "Popular Games" },
        ],
      },
      "jackpot",
      {
        show: "when",
        source: "lastWithdrawals",
        sections: tickerSections({ amountBox: true, dividers: true }),
      },
      { show: "homeInfo", look: "picture" },
      "service",
      { show: "footer", logo: "mastiv" },
      "copyright",
    ],
  },
  fennic: {
    background: "noPicture",
    top,
    below: [
      { show: "when", source: "lastWithdrawals", sections: [{ show: "winners", heading: "LAST WINNER" }] },
      { show: "games", games: "recommendedGames", look: "circles", heading: "Recommended Games" },
      { show: "games", games: "hotGames", look: "captionedSlides" },
      { show: "games", games: "newGames", look: "captionedSlides", heading: "New Games" },
      { show: "homeInfo", look: "picture", heading: "Welcome Bonus" },
      { show: "service", heading: "Service Advantages" },
      { show: "footer", logo: "fennic" },
      "copyright",
    ],
  },
  druma: {
    top,
    below: [
      { show: "gameTabs", tabs: ["Recommendation", "Popular Games"] },
      "lottery",
      { show: "ticker", source: "lastDeposits", look: { underline: true, row: "deposit" } },
      {
        show: "ticker",
        source: "lastWithdrawals",
        look: { underline: true, footerDot: true, row: "withdrawal" },
      },
      "jackpot",
      { show: "homeInfo", look: "picture" },
      "service",
      {
        show: "box",
        frame: "joined",
        sections: [
          { show: "contact", look: "plain" },
          { show: "info", look: "druma" },
        ],
      },
      { show: "footer", logo: "druma" },
      "copyright",
    ],
  },
  colvey: {
    top,
    below: [
      "jackpot",
      ...tickerSections({ amountBox: true }),
      { show: "games", games: "recommendedGames", look: "circles", heading: "Recommended Games" },
      { show: "games", games: "hotGames", look: "namedRow", heading: "Popular Games" },
      {
        show: "box",
        frame: "joined",
        sections: [
          { show: "stats", look: "glyphs" },
          { show: "info", look: "colvey" },
        ],
      },
      { show: "footer", logo: "colvey" },
      "copyright",
    ],
  },
  yurel: {
    top,
    below: [
      { show: "pagesOfSix", games: "recommendedGames", heading: "Recommended Games", type: "Recommended" },
      { show: "pagesOfSix", games: "hotGames", heading: "Popular Games", type: "popular" },
      "jackpot",
      { show: "homeInfo", look: "picture" },
      {
        show: "box",
        frame: "panel",
        sections: ["service", { show: "contact", look: "compact" }, { show: "info", look: "yurel" }],
      },
      { show: "footer", logo: "yurel" },
      "copyright",
    ],
  },
  wenbar: {
    top,
    below: [
      "lottery",
      { show: "gameTabs", tabs: ["Recommendation", "Popular Games"] },
      {
        show: "box",
        frame: "gameCard",
        sections: [{ show: "ticker", source: "lastWithdrawals", look: { row: "plain", left: true } }],
      },
      {
        show: "box",
        frame: "deposits",
        sections: [{ show: "ticker", source: "lastDeposits", look: { row: "plain", left: true } }],
      },
      "jackpot",
      { show: "homeInfo", look: "picture" },
      "service",
      { show: "footer", logo: "mastiv" },
      "copyright",
    ],
  },
  solnik: {
    top,
    below: [
      { show: "gameTabs", tabs: ["Recommendation", "Popular Games"] },
      ...tickerSections({ alternate: "boxes", row: "plain" }),
      "jackpot",
      "service",
      { show: "homeInfo", look: "captioned" },
      { show: "box", frame: "closing", sections: ["partners", "copyright"] },
    ],
  },
  tobrin: {
    top,
    below: [
      { show: "games", games: "hotGames", look: "providerCards", heading: "Popular Games" },
      { show: "games", games: "recommendedGames", look: "providerCards", heading: "Recommended Games" },
      { show: "homeInfo", look: "picture", heading: "TOP PROMOTION" },
      { show: "ticker", source: "lastWithdrawals", look: { roomy: true, row: "plain" } },
      { show: "ticker", source: "lastDeposits", look: { roomy: true, row: "plain" } },
      "jackpot",
      "service",
      { show: "footer", logo: "tobrin", paymentFirst: true },
      "copyright",
    ],
  },
  harpel: {
    top,
    below: [
      {
        show: "games",
        games: "recommendedGames",
        look: "largeCasinoCards",
        heading: "Recommended Games",
      },
      { show: "games", games: "hotGames", look: "largeCards", heading: "Popular Games" },
      {
        show: "when",
        source: "lastWithdrawals",
        sections: ["jackpot", "service", { show: "withdrawals", heading: "LAST WITHDRAW" }],
      },
      { show: "footer", logo: "harpel" },
      "copyright",
    ],
  },
  garvo: {
    top: [...top, "line"],
    below: [
      { show: "games", games: "recommendedGames", look: "casinoRow", heading: "Recommended Games" },
      { show: "games", games: "hotGames", look: "list", heading: "Popular Games" },
      "jackpot",
      { show: "homeInfo", look: "captioned" },
      "service",
      {
        show: "box",
        frame: "card",
        sections: [
          {
            show: "ticker",
            source: "lastDeposits",
            look: { row: "deposit", left: true, rows: 2, rowHeight: 81, avatarFrame: true },
          },
        ],
      },
      {
        show: "box",
        frame: "card",
        sections: [
          {
            show: "ticker",
            source: "lastWithdrawals",
            look: { row: "withdrawal", left: true, rows: 2, rowHeight: 81, avatarFrame: true },
          },
        ],
      },
      { show: "info", look: "garvo" },
      { show: "contact", look: "compact" },
      { show: "footer", logo: "garvo" },
      "copyright",
    ],
  },
  zepran: {
    top,
    below: [
      { show: "gameTabs", tabs: ["All", "Recommendation", "Popular Games"] },
      "decorativeBars",
      "jackpot",
      { show: "box", frame: "bar", sections: tickerSections({ dividers: true }) },
      "service",
      { show: "homeInfo", look: "picture" },
      footerBand("druma"),
    ],
  },
  corvun: {
    top,
    below: [
      "highlights",
      { show: "games", games: "hotGames", look: "tagged" },
      "jackpot",
      "topPlayers",
      footerBand("corvun"),
    ],
  },
  belmot: {
    top: ["categories", "banners"],
    below: ["providerLogos", "announcement", "gameBrowser", "jackpot", footerBand("belmot")],
  },
} satisfies Record<keyof typeof templates, Layout>;

/**
 * Names of the sections for which `hasTabs` returns true. The array has the type `string[]`, so
 * the compiler doesn't notice if a section is renamed in the types but not here.
 */
const tabbedSectionNames = ["gameTabs", "transactionTabs", "topPlayers", "gameBrowser"];

/**
 * Only compares the outermost sections of `below`, which is enough as long as no tabbed section is
 * put into a `box` or `when`. `druma` gives true because of `gameTabs`, `corvun` because of
 * `topPlayers`, and `tarvel` gives false. An unknown or undefined template has no layout, and `!!`
 * turns the resulting undefined into false.
 */
export const hasTabs = (template = ""): boolean =>
  !!homeLayouts[template]?.below.some((section) =>
    tabbedSectionNames.includes(typeof section === "string" ? section : section.show),
  );
