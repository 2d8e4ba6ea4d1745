import { useQuery } from "@tanstack/react-query";
import { parseAmount } from "~/core/amounts";
import { requestPostQuery } from "~/core/api/client";
import { readReply } from "~/core/api/fetchData";
import { forEverybody } from "~/core/api/queryClient";

const pollInterval = 60_000;
/** The site answers nobody twice within ten seconds, also after a reload. */
const retryInterval = 12_000;

/** Whoever asks too often is told to slow down: the last amount stays. */
const askJackpot = async () => readReply(await requestPostQuery("getPokerJackpotAmt"), parseAmount);

/** After so many tries a site that has told no amount has no jackpot. */
const mostTries = 3;

/** The jackpot as the back office last told it; asked for once a minute while somebody looks, sooner until it is known. */
export const useJackpot = (wanted: boolean) =>
  useQuery({
    queryKey: ["getPokerJackpotAmt"],
    queryFn: askJackpot,
    meta: forEverybody,
    enabled: wanted,
    staleTime: pollInterval,
    refetchInterval: ({ state }) => {
      if (state.data !== undefined) return pollInterval;
      return state.errorUpdateCount < mostTries && retryInterval;
    },
  }).data;
