import { queryOptions, useQuery } from "@tanstack/react-query";
import { parseAmount } from "~/core/amounts";
import { requestPostJson } from "~/core/api/client";
import { isSuccessStatus } from "~/core/api/errors";
import { fetchData } from "~/core/api/fetchData";
import { byFlagOrMessage, resolveMoneyOutcome } from "~/core/api/outcome";
import { queryClient } from "~/core/api/queryClient";
import { useWhileLoggedIn } from "~/core/session";

/** Some providers keep a wallet of their own: their games need money moved there first. */
export type GameWallet = "ZUD" | "IDN" | "CMD";

const least: Record<string, number> = { idr: 5000, thb: 20, vnd: 5, myr: 5, inr: 5 };

export const minimumTransferAmount = (currency: string | undefined): number =>
  least[currency?.toLowerCase() ?? ""] ?? 1000;

const paths = { ZUD: "transfertoZUD", IDN: "transferto/idn_p2p", CMD: "transCMDWallet" } as const;
const leastOfOthers = 5000;

/** How far one step of the amount goes. */
export const transferStep = (wallet: GameWallet, currency: string | undefined) =>
  wallet === "ZUD" ? minimumTransferAmount(currency) : leastOfOthers;

/** For ZUD the back office itself decides. */
export const isEnoughToTransfer = (wallet: GameWallet, amount: number) =>
  wallet === "ZUD" || amount >= leastOfOthers;

/** Moves money from the main wallet. */
export const transferToGame = (wallet: GameWallet, amount: number, balance: number) => {
  const fields =
    wallet === "ZUD"
      ? { mainwallet_amount: balance, transfer_amount: amount }
      : { transfer_amount: amount.toFixed(1) };
  return resolveMoneyOutcome(requestPostJson(paths[wallet], fields), { unknown: "transferOutcomeUnknown" });
};

/** Kept as the site wrote it: the transfer back has to name the very same sum. */
const zudWallet = queryOptions({
  queryKey: ["ajaxZUDBal"],
  queryFn: () =>
    fetchData("ajaxZUDBal", (data) => (parseAmount(data) === undefined ? undefined : String(data))),
});

/** The ZUD wallet, asked for whenever it comes into view. */
export const useZudBalance = () =>
  useQuery({ ...zudWallet, enabled: useWhileLoggedIn(), select: (written) => parseAmount(written) ?? 0 });

export const refreshZudBalance = () => queryClient.invalidateQueries(zudWallet);

/** Moves all that the ZUD wallet was last said to hold back to the main wallet. */
export const transferFromZud = () => {
  const amt = queryClient.getQueryData(zudWallet.queryKey)?.replaceAll(",", "");
  return resolveMoneyOutcome(requestPostJson("ajaxZUDTran", { amt }), {
    // An answer without a yes, a no or words counts as a yes here.
    accepts: (answer, status) => byFlagOrMessage(answer, status) ?? isSuccessStatus(status),
    unknown: "transferOutcomeUnknown",
  });
};
