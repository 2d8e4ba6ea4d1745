import type { ApiPath } from "~/core/api/paths";
import { queryClient } from "~/core/api/queryClient";
import { refetchLater } from "./delayedRefetch";

/** Endpoints whose responses change when the player's money moves. */
const moneyPaths: ApiPath[] = [
  "getBal",
  "getRefWalletBal",
  "ajaxZUDBal",
  "account/deposit",
  "getTransStatus",
  "account/lastDirectTransfer",
];

/** Invalidates all data about the player's money. Visible data is refetched now, the rest when it is shown again. */
export const refreshMoney = () => {
  // A confirmed deposit can start a promotion. Not awaited, so that transfers don't have to wait for it.
  void queryClient.invalidateQueries({ queryKey: ["promo/my-promo"] });
  return Promise.all(moneyPaths.map((path) => queryClient.invalidateQueries({ queryKey: [path] })));
};

/**
 * Use this after a payment or a game. It refetches again later, because the back office may be updated with a delay.
 */
export const refreshMoneyNowAndLater = () => {
  refetchLater();
  return refreshMoney();
};
