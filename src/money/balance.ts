import { queryOptions, useQuery } from "@tanstack/react-query";
import { parseAmount } from "~/core/amounts";
import { fetchData } from "~/core/api/fetchData";
import { queryClient } from "~/core/api/queryClient";
import { useWhileLoggedIn } from "~/core/session";

const balanceQuery = (path: "getBal" | "getRefWalletBal") =>
  queryOptions({
    queryKey: [path],
    queryFn: () => fetchData(path, parseAmount),
    staleTime: Number.POSITIVE_INFINITY,
  });

const mainWallet = balanceQuery("getBal");
const referralWallet = balanceQuery("getRefWalletBal");

/** Balance of the main wallet. `alwaysRefetch` refetches it on each mount, even if it is cached. */
export const useBalance = ({ alwaysRefetch = false } = {}) =>
  useQuery({ ...mainWallet, enabled: useWhileLoggedIn(), refetchOnMount: alwaysRefetch ? "always" : true });

/** Balance of the referral wallet, refetched on each mount. The request fails for players who aren't referrers. */
export const useReferralBalance = () =>
  useQuery({ ...referralWallet, enabled: useWhileLoggedIn(), refetchOnMount: "always" });

export const refreshWalletBalance = () => queryClient.invalidateQueries(mainWallet);
