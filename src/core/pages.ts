import type { OpenPage } from "./navigationState";

/** Keys of the dashboard's pages, by number. A page writes the first of its keys; the others lead to it too. */
export const pageKeys = [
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

const numbers = new Map<string, number>(pageKeys.flatMap((keys, number) => keys.map((key) => [key, number])));

export const pageNumber = (key: string): number | undefined => numbers.get(key);

/** Slugs of the games that the category pages show. */
const categories: Record<number, string> = {
  6: "slots",
  7: "casino",
  8: "rng",
  9: "poker",
  10: "cockfight",
  11: "sports",
  12: "fish-hunter",
  16: "others",
  17: "vere4v",
  20: "lottery",
  21: "keno",
  22: "3d-games",
  33: "e-games",
  37: "live",
};

export const pageCategory = (page: number): string | undefined => categories[page];

/** Forms that are done with once they are left: registration and what the site demands of a player. */
const passing = [13, 30, 31, 39, 40];

/** Opens a page on top of those before. A form that is done with never stays in the way back: the next page takes its place. */
export const stepForward = (history: OpenPage[], next: OpenPage): OpenPage[] => {
  const open = history.at(-1)?.page ?? next.page;
  const before = open === next.page || passing.includes(open) ? history.slice(0, -1) : history;
  return [...before, next];
};

/** The page before; nothing when only the first one is left. */
export const stepBack = (history: OpenPage[]): { pageHistory: OpenPage[]; pageKey: string } | undefined => {
  const pageHistory = history.slice(0, -1);
  const pageKey = pageHistory.at(-1)?.key;
  return pageKey === undefined ? undefined : { pageHistory, pageKey };
};
