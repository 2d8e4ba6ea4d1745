import type { ApiPath } from "~/core/api/paths";
import { queryClient } from "~/core/api/queryClient";
import { refetchLater } from "./delayedRefetch";

/** Endpoints whose responses may change after a payment, a transfer or a game. */
const moneyPaths: ApiPath[] = [
  "getBal",
  "getRefWalletBal",
  "ajaxZUDBal",
  "account/deposit",
  "getTransStatus",
  "account/lastDirectTransfer",
];

/** Invalidates the player's balances and payments. Visible data is refetched now, the rest when it is shown again. */
export const refreshMoney = () => {
  // Also refetches the player's promotions, because a confirmed deposit can start one. Not awaited, so that transfers
  // don't have to wait for it.
  void queryClient.invalidateQueries({ queryKey: ["promo/my-promo"] });
  return Promise.all(moneyPaths.map((path) => queryClient.invalidateQueries({ queryKey: [path] })));
};

/**
 * Like `refreshMoney`, but refetches again later. Use it after a payment or a game, because the back office may record
 * them with a delay.
 */
export const refreshMoneyNowAndLater = () => {
  refetchLater();
  return refreshMoney();
};
