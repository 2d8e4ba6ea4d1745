import type { OpenPage } from "./navigationState";

/** Keys of the dashboard's pages. A page goes by the first of its keys; the others lead to it too. */
const pageKeys = [
  ["Home"],
  ["Contact Us"],
  ["Promo"],
  ["Info"],
  ["Referral"],
  ["Deposit", "Withdraw", "Transfer", "History", "RegisterBank"],
  ["slots"],
  ["Live Casino", "casino"],
  ["rng"],
  ["p2p", "Poker"],
  ["cockfight"],
  ["sports"],
  ["fish-hunter"],
  ["Register"],
  ["SlotsProvider"],
  ["FishProvider"],
  ["others"],
  ["vere4v"],
  ["918KISS"],
  ["InboxMemo"],
  ["lottery"],
  ["keno"],
  ["3d-games"],
  ["Password"],
  ["ReferralDetails"],
  ["Tutorials"],
  ["downloadPoker"],
  ["playerReport"],
  ["userPromotion"],
  ["webviewScreenPath"],
  ["ChangeUsernamePath"],
  ["ResetPasswordPath"],
  ["MemberLevelPath"],
  ["e-games"],
  ["ComplaintForm"],
  ["Hasil Togel"],
  ["ReferralActivateForm"],
  ["live"],
  ["security"],
  ["ForgotResetPassword"],
  ["getPhoneNumber"],
] as const;

export type PageKey = (typeof pageKeys)[number][number];
export type Page = (typeof pageKeys)[number][0];

const pages = new Map<string, Page>(
  pageKeys.flatMap((keys) => keys.map((key): [string, Page] => [key, keys[0]])),
);

export const isPageKey = (key: string): key is PageKey => pages.has(key);

/** The page behind a key, under its own name. */
export const pageOf = (key: PageKey): Page => pages.get(key) ?? "Home";

/** Slugs of the games that the category pages show. */
const categories = {
  slots: "slots",
  "Live Casino": "casino",
  rng: "rng",
  p2p: "poker",
  cockfight: "cockfight",
  sports: "sports",
  "fish-hunter": "fish-hunter",
  others: "others",
  vere4v: "vere4v",
  lottery: "lottery",
  keno: "keno",
  "3d-games": "3d-games",
  "e-games": "e-games",
  live: "live",
} satisfies Partial<Record<Page, string>>;

export type GamesPage = keyof typeof categories;
export const gamesPages = Object.keys(categories) as GamesPage[];

export const pageCategory = (page: Page | undefined): string | undefined =>
  page && (categories as Partial<Record<Page, string>>)[page];

/** Forms that are done with once they are left: registration and what the site demands of a player. */
const transientPages: Page[] = [
  "Register",
  "ChangeUsernamePath",
  "ResetPasswordPath",
  "ForgotResetPassword",
  "getPhoneNumber",
];

/**
 * Opens a page on top of those before. The way back never holds a form that is done with, nor the same page twice in a
 * row: the next page takes their place.
 */
export const stepForward = (history: OpenPage[], next: OpenPage): OpenPage[] => {
  const before = history.findLastIndex(({ page }) => page !== next.page && !transientPages.includes(page));
  return [...history.slice(0, before + 1), next];
};

/** The page before; nothing when only the first one is left. */
export const stepBack = (history: OpenPage[]): { pageHistory: OpenPage[]; pageKey: PageKey } | undefined => {
  const pageHistory = history.slice(0, -1);
  const pageKey = pageHistory.at(-1)?.key;
  return pageKey === undefined ? undefined : { pageHistory, pageKey };
};
