import type { GameRecord } from "~/core/records/game";
import type { WalletProviderRule } from "~/core/records/providerSettings";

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
