import type { GameRecord } from "./records/game";
import type { WalletProviderRule } from "./records/providerSettings";

/** Some providers keep a wallet of their own: their games need money moved there first. */
export type GameWallet = "ZUD" | "IDN" | "CMD";

const least: Record<string, number> = { idr: 5000, thb: 20, vnd: 5, myr: 5, inr: 5 };

export const minimumTransferAmount = (currency: string | undefined): number =>
  least[currency?.toLowerCase() ?? ""] ?? 1000;

const holds = (texts: string[] | undefined, wanted: string) =>
  !!texts?.some((text) => text.toLowerCase() === wanted.toLowerCase());

/** The site's rules name the games by their category slug, and say where and for which currencies they hold. */
export const needsWalletTransfer = (
  rules: WalletProviderRule[],
  currency: string,
  game: Pick<GameRecord, "categorySlug" | "listedUnder">,
): boolean => {
  const slug = game.categorySlug?.toLowerCase();
  const rule = rules.find(({ name }) => name.toLowerCase() === slug);
  return !!rule?.active && holds(rule.categories, game.listedUnder) && holds(rule.currencies, currency);
};
