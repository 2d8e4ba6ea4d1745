import { useQuery } from "@tanstack/react-query";
import { parseAmount } from "~/core/amounts";
import { requestPostQuery } from "~/core/api/client";
import { readResponse } from "~/core/api/fetchData";
import { publicData } from "~/core/api/queryClient";

const pollInterval = 60_000;
/** Longer than ten seconds, because the back office refuses more frequent requests, even after a reload. */
const retryInterval = 12_000;

/** Rejects if the back office refuses a request that came too early. The last known amount then stays visible. */
const fetchJackpot = async () => readResponse(await requestPostQuery("getPokerJackpotAmt"), parseAmount);

/** If there is still no amount after this number of attempts, the site has no jackpot. */
const maxAttempts = 3;

/**
 * Current amount of the jackpot. It is polled once a minute while the client is visible, and more often until the first
 * amount has loaded.
 */
export const useJackpot = (enabled: boolean) =>
  useQuery({
    queryKey: ["getPokerJackpotAmt"],
    queryFn: fetchJackpot,
    meta: publicData,
    enabled,
    staleTime: pollInterval,
    refetchInterval: ({ state }) => {
      if (state.data !== undefined) return pollInterval;
      return state.errorUpdateCount < maxAttempts && retryInterval;
    },
  }).data;
