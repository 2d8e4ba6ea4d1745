import { useQuery } from "@tanstack/react-query";
import { parseAmount } from "~/core/amounts";
import { requestPostJson } from "~/core/api/client";
import { RequestFailure } from "~/core/api/failures";
import { forEverybody } from "~/core/api/queryClient";
import { object, text } from "~/core/records/read";

const aMinute = 60_000;

const askJackpot = async (): Promise<number> => {
  const { status, body } = await requestPostJson("getPokerJackpotAmt");
  const amount = parseAmount(body);
  // Whoever asks too often is told to slow down: the last amount stays.
  if (amount === undefined)
    throw new RequestFailure(text(object(body)?.message) ?? "Failed to load data!", status);
  return amount;
};

/** The jackpot as the back office last told it; asked for once a minute while somebody looks. */
export const useJackpot = (wanted: boolean) =>
  useQuery({
    queryKey: ["getPokerJackpotAmt"],
    queryFn: askJackpot,
    meta: forEverybody,
    enabled: wanted,
    staleTime: aMinute,
    refetchInterval: aMinute,
  }).data;
