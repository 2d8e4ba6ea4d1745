import { queryOptions, useQuery } from "@tanstack/react-query";
import { parseAmount } from "~/core/amounts";
import { requestPostJson } from "~/core/api/client";
import { isSuccessStatus } from "~/core/api/errors";
import { fetchData } from "~/core/api/fetchData";
import { byFlagOrMessage, resolveOutcomeByMessage } from "~/core/api/outcome";
import { queryClient } from "~/core/api/queryClient";
import { useWhileLoggedIn } from "~/core/session";

/** Game providers with a separate wallet, to which the player transfers money before a game. */
export type GameWallet = "ZUD" | "IDN" | "CMD";

const minimumsByCurrency: Record<string, number> = { idr: 5000, thb: 20, vnd: 5, myr: 5, inr: 5 };

export const getMinimumTransfer = (currency: string | undefined): number =>
  minimumsByCurrency[currency?.toLowerCase() ?? ""] ?? 1000;

const paths = { ZUD: "transfertoZUD", IDN: "transferto/idn_p2p", CMD: "transCMDWallet" } as const;
const otherWalletsMinimum = 5000;

/** Step of the amount slider, also shown as the minimum amount. */
export const getTransferStep = (wallet: GameWallet, currency: string | undefined) =>
  wallet === "ZUD" ? getMinimumTransfer(currency) : otherWalletsMinimum;

/**
 * Whether an amount reaches the wallet's minimum. Accepts any amount for ZUD, because the back office checks that
 * minimum.
 */
export const isEnoughToTransfer = (wallet: GameWallet, amount: number) =>
  wallet === "ZUD" || amount >= otherWalletsMinimum;

export const transferToGameWallet = (wallet: GameWallet, amount: number, balance: number) => {
  const fields =
    wallet === "ZUD"
      ? { mainwallet_amount: balance, transfer_amount: amount }
      : { transfer_amount: amount.toFixed(1) };
  return resolveOutcomeByMessage(requestPostJson(paths[wallet], fields), {
    unknownMessage: "transferOutcomeUnknown",
  });
};

/** Keeps the balance as the raw string, because `transferFromZud` has to send exactly the same amount. */
const zudWallet = queryOptions({
  queryKey: ["ajaxZUDBal"],
  queryFn: () =>
    fetchData("ajaxZUDBal", (data) => (parseAmount(data) === undefined ? undefined : String(data))),
});

/** Balance of the ZUD wallet, refetched on each mount. */
export const useZudBalance = () =>
  useQuery({
    ...zudWallet,
    enabled: useWhileLoggedIn(),
    select: (rawBalance) => parseAmount(rawBalance) ?? 0,
  });

export const refreshZudBalance = () => queryClient.invalidateQueries(zudWallet);

/** Transfers the whole last known balance of the ZUD wallet back to the main wallet. */
export const transferFromZud = () => {
  const amt = queryClient.getQueryData(zudWallet.queryKey)?.replaceAll(",", "");
  return resolveOutcomeByMessage(requestPostJson("ajaxZUDTran", { amt }), {
    // A 2xx response of this endpoint means success if it has neither a success flag nor a message.
    accepts: (result, status) => byFlagOrMessage(result, status) ?? isSuccessStatus(status),
    unknownMessage: "transferOutcomeUnknown",
  });
};
