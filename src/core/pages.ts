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

const [register, funds, betHistory] = [13, 5, 27];

/** The page before: the registration never stays in the way back. Nothing when only the first page is left. */
export const stepBack = (history: number[]): { pageHistory: number[]; pageKey: PageKey } | undefined => {
  const left = history.at(-1);
  const rest = history.slice(0, -1);
  if (rest.length > 1 && rest.at(-1) === register) rest.pop();
  const number = rest.at(-1);
  if (number === undefined) return undefined;
  const pageKey = number === funds && left === betHistory ? "History" : (pageKeys[number]?.[0] ?? "Home");
  return { pageHistory: rest, pageKey };
};
