import { answerTo, type Outcome } from "~/core/api/answerTo";
import { requestPostJson } from "~/core/api/client";
import type { GameRecord } from "~/core/records/game";
import type { WalletProviderRule } from "~/core/records/providerSettings";
import { text } from "~/core/records/read";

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

const paths = { ZUD: "transfertoZUD", IDN: "transferto/idn_p2p", CMD: "transCMDWallet" } as const;
const leastOfOthers = 5000;

/** How far one step of the amount goes. */
export const transferStep = (wallet: GameWallet, currency: string | undefined) =>
  wallet === "ZUD" ? minimumTransferAmount(currency) : leastOfOthers;

/** For ZUD the back office itself decides. */
export const isEnoughToTransfer = (wallet: GameWallet, amount: number) =>
  wallet === "ZUD" || amount >= leastOfOthers;

/** Moves money from the main wallet. */
export const transferToGame = async (
  wallet: GameWallet,
  amount: number,
  balance: number,
): Promise<Outcome | undefined> => {
  const fields =
    wallet === "ZUD"
      ? { mainwallet_amount: balance, transfer_amount: amount }
      : { transfer_amount: amount.toFixed(1) };
  const answer = await answerTo(requestPostJson(paths[wallet], fields), {
    accepts: ({ accepted, all }) => accepted && !text(all.message),
    unknown: "transferOutcomeUnknown",
  });
  const refusal = text(answer?.all.message);
  return answer && refusal ? { ...answer, message: refusal } : answer;
};
