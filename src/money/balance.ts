import { queryOptions, useQuery } from "@tanstack/react-query";
import { parseAmount } from "~/core/amounts";
import { fetchData } from "~/core/api/fetchData";
import { queryClient } from "~/core/api/queryClient";
import { useWhileLoggedIn } from "~/core/session";

/** What a wallet holds, as the back office last told it. */
const balanceQuery = (path: "getBal" | "getRefWalletBal") =>
  queryOptions({
    queryKey: [path],
    queryFn: () => fetchData(path, parseAmount),
    staleTime: Number.POSITIVE_INFINITY,
  });

const mainWallet = balanceQuery("getBal");
const referralWallet = balanceQuery("getRefWalletBal");

/** The main wallet of the player. `anew`: each screen that opens with it asks again. */
export const useBalance = ({ anew = false } = {}) =>
  useQuery({ ...mainWallet, enabled: useWhileLoggedIn(), refetchOnMount: anew ? "always" : true });

/** What the player has earned by bringing friends, asked for by each screen. Fails for whoever isn't a referrer. */
export const useReferralBalance = () =>
  useQuery({ ...referralWallet, enabled: useWhileLoggedIn(), refetchOnMount: "always" });

/** Asks anew: after every movement of money, after a game, at a tap. */
export const refreshWalletBalance = () => queryClient.invalidateQueries(mainWallet);
