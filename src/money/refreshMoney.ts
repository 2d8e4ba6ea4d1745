import type { ApiPath } from "~/core/api/paths";
import { queryClient } from "~/core/api/queryClient";
import { refetchLater } from "./delayedRefetch";

/** Everything that shows what the player has, owes or waits for. */
const told: ApiPath[] = [
  "getBal",
  "getRefWalletBal",
  "ajaxZUDBal",
  "account/deposit",
  "getTransStatus",
  "account/lastDirectTransfer",
];

/** Money has moved, or could have: what is on show is asked anew, the rest once it shows again. */
export const refreshMoney = () => {
  // A deposit that is confirmed starts its promotion. No transfer waits for that.
  void queryClient.invalidateQueries({ queryKey: ["promo/my-promo"] });
  return Promise.all(told.map((path) => queryClient.invalidateQueries({ queryKey: [path] })));
};

/** For whoever comes back from a payment or a game: the site may hear of it only a little later. */
export const refreshMoneyNowAndLater = () => {
  refetchLater();
  return refreshMoney();
};
