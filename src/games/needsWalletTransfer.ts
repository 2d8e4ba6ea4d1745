import type { GameRecord } from "~/core/records/game";
import type { WalletProviderRule } from "~/core/records/providerSettings";

const includesIgnoringCase = (texts: string[] | undefined, wanted: string) =>
  !!texts?.some((text) => text.toLowerCase() === wanted.toLowerCase());

/** Whether the site's rules require a separate wallet for a game. The name of a rule is the game's category slug. */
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
