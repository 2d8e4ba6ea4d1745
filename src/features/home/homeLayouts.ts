export type Games = "hotGames" | "newGames" | "recommendedGames";
export type Moves = "lastDeposits" | "lastWithdrawals";
export type Look =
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
/** How a list of the latest transactions looks. */
export type Ticker = {
  amountBox?: true;
  dividers?: true;
  underline?: true;
  roomy?: true;
  inset?: true;
  footerMark?: true;
  left?: true;
  alternate?: true | [odd: string, even: string];
  row?: string;
  avatar?: string;
  share?: number;
  height?: number;
  titleSize?: number;
};
export type TopSection = "banners" | "announcement" | "guest" | "categories" | "line";
/** One thing on the home page: its name, or its name with what sets it apart. */
export type Section =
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
  | "marks"
  | "title"
  | ["games", Games, Look, heading?: string, caption?: string]
  | ["gameTabs", ...("SEMUA" | "RECOMENDATION" | "POPULAR GAMES")[]]
  | ["eights" | "endless", Games, heading: string]
  | ["sixes", Games, heading: string, type: "Recommended" | "popular"]
  | ["ticker", Moves, Ticker?]
  | ["winners" | "withdrawals" | "service" | "caption", heading: string]
  | ["stats", "circles" | "framed" | "glyphs"]
  | ["homeInfo", "picture" | "titled" | "captioned", heading?: string]
  | ["info", "tarvel" | "colvey" | "druma" | "yurel" | "garvo"]
  | ["contact", "wide" | "icons" | "plain" | "compact"]
  | ["footer", logo: string, order?: "paymentFirst"]
  | ["box", background: string, ...Section[]]
  | ["when", Moves, ...Section[]]; // only while that list has entries
/** `top` shows at once, `below` when the home view has come. */
export type Layout = { background?: "none" | "noPicture"; top: TopSection[]; below: Section[] };

const top: TopSection[] = ["banners", "announcement", "guest", "categories"];
const tickers = (look: Ticker): Section[] => [
  ["ticker", "lastDeposits", look],
  ["ticker", "lastWithdrawals", look],
];
const band = (logo: string): Section => ["box", "home-section-background", ["footer", logo], "title"];
const [row, deposit, withdrawal, panel] = [
  "last-transaction-ticker-decoration",
  "last-deposit-ticker-decoration",
  "last-withdraw-ticker-decoration",
  "average-time-card-decoration",
];
const bramo: Layout = {
  background: "none",
  top: ["banners", "guest", "announcement", "categories"],
  below: [
    "jackpot",
    "line",
    "hotAndCategories",
    "line",
    ["ticker", "lastDeposits"],
    ["ticker", "lastWithdrawals", { footerMark: true }],
    "service",
    "line",
    "advantages",
    "line",
    "infoLinks",
    "line",
    ["contact", "icons"],
    ["footer", "bramo"],
    "title",
  ],
};

/** What the home page of each template shows, from top to bottom. Names with hyphens are colours of the theme. */
export const homeLayouts: Record<string, Layout> = {
  tarvel: {
    top,
    below: [
      "jackpot",
      "lottery",
      ["games", "hotGames", "captionedRow", "Hot Games"],
      ["games", "newGames", "captionedRow", "New Games"],
      ["stats", "circles"],
      ["info", "tarvel"],
      ["contact", "wide"],
      ["footer", "tarvel"],
      "title",
    ],
  },
  bramo,
  quendo: bramo,
  pelvar: {
    top,
    below: [
      ["eights", "hotGames", "Popular games"],
      ["endless", "newGames", "New games"],
      ...tickers({
        alternate: ["last-transaction-fill", "last-transaction-alt-fill"],
        amountBox: true,
        inset: true,
        share: 0.25,
        titleSize: 22,
      }),
      "jackpot",
      ["homeInfo", "titled"],
      "service",
      ["info", "colvey"],
      ["footer", "pelvar"],
      "title",
    ],
  },
  ludren: {
    top: [...top, "line"],
    below: [
      "jackpot",
      ["games", "recommendedGames", "circles", "hotProvider"],
      ["box", "title-background-image-url", ["games", "hotGames", "pictures", "Hot Games"]],
      "transactionTabs",
      ["homeInfo", "titled"],
      ["stats", "framed"],
      ["contact", "compact"],
      ["info", "colvey"],
      ["footer", "ludren"],
      "title",
    ],
  },
  mastiv: {
    top,
    below: [
      [
        "box",
        "top-image-url",
        ["games", "recommendedGames", "casinoCards", "REKOMENDASI", "Recommend Games"],
        ["caption", "Popular Games"],
        ["games", "hotGames", "cards", "GAME TERPOPULER"],
      ],
      "jackpot",
      ["when", "lastWithdrawals", ...tickers({ amountBox: true, dividers: true })],
      ["homeInfo", "picture"],
      "service",
      ["footer", "mastiv"],
      "title",
    ],
  },
  fennic: {
    background: "noPicture",
    top,
    below: [
      ["when", "lastWithdrawals", ["winners", "LAST WINNER"]],
      ["games", "recommendedGames", "circles", "Recommend Games"],
      ["games", "hotGames", "captionedSlides"],
      ["games", "newGames", "captionedSlides", "New Games"],
      ["homeInfo", "picture", "Welcome Bonus"],
      ["service", "Service Advantages"],
      ["footer", "fennic"],
      "title",
    ],
  },
  druma: {
    top,
    below: [
      ["gameTabs", "RECOMENDATION", "POPULAR GAMES"],
      "lottery",
      ["ticker", "lastDeposits", { underline: true, row: deposit }],
      ["ticker", "lastWithdrawals", { underline: true, footerMark: true, row: withdrawal }],
      "jackpot",
      ["homeInfo", "picture"],
      "service",
      ["contact", "plain"],
      ["info", "druma"],
      ["footer", "druma"],
      "title",
    ],
  },
  colvey: {
    top,
    below: [
      "jackpot",
      ...tickers({ amountBox: true }),
      ["games", "recommendedGames", "circles", "Recommended Games"],
      ["games", "hotGames", "namedRow", "Popular Games"],
      ["stats", "glyphs"],
      ["info", "colvey"],
      ["footer", "colvey"],
      "title",
    ],
  },
  yurel: {
    top,
    below: [
      ["sixes", "recommendedGames", "Recommend Games", "Recommended"],
      ["sixes", "hotGames", "Popular Games", "popular"],
      "jackpot",
      ["homeInfo", "picture"],
      ["box", "home-panel-gradient", "service", ["contact", "compact"], ["info", "yurel"]],
      ["footer", "yurel"],
      "title",
    ],
  },
  wenbar: {
    top,
    below: [
      "lottery",
      ["gameTabs", "RECOMENDATION", "POPULAR GAMES"],
      ["box", "game-card-decoration", ["ticker", "lastWithdrawals", { row, left: true }]],
      ["box", deposit, ["ticker", "lastDeposits", { row, left: true }]],
      "jackpot",
      ["homeInfo", "picture"],
      "service",
      ["footer", "mastiv"],
      "title",
    ],
  },
  solnik: {
    top,
    below: [
      ["gameTabs", "RECOMENDATION", "POPULAR GAMES"],
      ...tickers({ alternate: true, row }),
      "jackpot",
      "service",
      ["homeInfo", "captioned"],
      ["box", "closing-section-color", "partners", "title"],
    ],
  },
  tobrin: {
    top,
    below: [
      ["games", "hotGames", "providerCards", "Game Terpopuler"],
      ["games", "recommendedGames", "providerCards", "Rekomendasi"],
      ["homeInfo", "picture", "TOP PROMOTION"],
      ["ticker", "lastWithdrawals", { roomy: true, row }],
      ["ticker", "lastDeposits", { roomy: true, row }],
      "jackpot",
      "service",
      ["footer", "tobrin", "paymentFirst"],
      "title",
    ],
  },
  harpel: {
    top,
    below: [
      ["games", "recommendedGames", "largeCasinoCards", "REKOMENDASI", "Recommend Games"],
      ["caption", "Popular Games"],
      ["games", "hotGames", "largeCards", "GAME TERPOPULER"],
      ["when", "lastWithdrawals", "jackpot", "service", ["withdrawals", "LAST WITHDRAW"]],
      ["footer", "harpel"],
      "title",
    ],
  },
  garvo: {
    top: [...top, "line"],
    below: [
      ["games", "recommendedGames", "casinoRow", "Rekomendasi"],
      ["games", "hotGames", "list", "Popular Games"],
      "jackpot",
      ["homeInfo", "captioned"],
      "service",
      [
        "box",
        panel,
        ["ticker", "lastDeposits", { row: deposit, left: true, share: 0.37, height: 220, avatar: panel }],
      ],
      [
        "box",
        panel,
        [
          "ticker",
          "lastWithdrawals",
          { row: withdrawal, left: true, share: 0.37, height: 220, avatar: panel },
        ],
      ],
      ["info", "garvo"],
      ["contact", "compact"],
      ["footer", "garvo"],
      "title",
    ],
  },
  zepran: {
    top,
    below: [
      ["gameTabs", "SEMUA", "RECOMENDATION", "POPULAR GAMES"],
      "marks",
      "jackpot",
      ["box", "last-withdraw-box-fill", ...tickers({ dividers: true })],
      "service",
      ["homeInfo", "picture"],
      band("druma"),
    ],
  },
  corvun: {
    top,
    below: ["highlights", ["games", "hotGames", "tagged"], "jackpot", "topPlayers", band("corvun")],
  },
  belmot: {
    top: ["categories", "banners"],
    below: ["providerLogos", "announcement", "gameBrowser", "jackpot", band("belmot")],
  },
};
