import type { GameRecord } from "~/core/records/game";
import type { WalletProviderRule } from "~/core/records/providerSettings";

const includesIgnoringCase = (texts: string[] | undefined, wanted: string) =>
  !!texts?.some((text) => text.toLowerCase() === wanted.toLowerCase());

/** The site's rules contain the category slug of a game, and the categories and currencies to which they apply. */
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
