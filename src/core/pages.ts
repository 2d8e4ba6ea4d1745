import type { OpenPage } from "./navigationState";

/** Keys of the pages. The first key is the page's name, the others open the same page. */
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

/** Returns the name of the page that a key opens. */
export const pageOf = (key: PageKey): Page => pages.get(key) ?? "Home";

/** Game categories of the pages that list games. */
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

/** Forms that Back doesn't return to: registration, password reset and required steps. */
const transientPages: Page[] = [
  "Register",
  "ChangeUsernamePath",
  "ResetPasswordPath",
  "ForgotResetPassword",
  "getPhoneNumber",
];

/**
 * Adds a page to the history. Before that, removes the last entries if they are the same page or forms that Back
 * doesn't return to.
 */
export const pushPage = (history: OpenPage[], next: OpenPage): OpenPage[] => {
  const before = history.findLastIndex(({ page }) => page !== next.page && !transientPages.includes(page));
  return [...history.slice(0, before + 1), next];
};

/** Removes the current page from the history. Returns `undefined` if there is no previous page. */
export const popPage = (history: OpenPage[]): { pageHistory: OpenPage[]; pageKey: PageKey } | undefined => {
  const pageHistory = history.slice(0, -1);
  const pageKey = pageHistory.at(-1)?.key;
  return pageKey === undefined ? undefined : { pageHistory, pageKey };
};
