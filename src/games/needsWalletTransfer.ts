import type { GameRecord } from "~/core/records/game";
import type { WalletProviderRule } from "~/core/records/providerSettings";

const includesIgnoringCase = (texts: string[] | undefined, wanted: string) =>
  !!texts?.some((text) => text.toLowerCase() === wanted.toLowerCase());

/**
 * Whether a game needs money in a separate wallet, according to the provider settings. Rules are looked up by the
 * game's category slug, which is the rule's `name`.
 */
export const needsWalletTransfer = (
  rules: WalletProviderRule[],
  currency: string,
  game: Pick<GameRecord, "categorySlug" | "listedUnder">,
): boolean => {
  const slug = game.categorySlug?.toLowerCase();
  const rule = rules.find(({ name }) => name.toLowerCase() === slug);
  return (
    !!rule?.active &&
    includesIgnoringCase(rule.categories, game.listedUnder) &&
    includesIgnoringCase(rule.currencies, currency)
  );
};
