import { useQuery } from "@tanstack/react-query";
import { parseAmount } from "~/core/amounts";
import { requestGetParsed } from "~/core/api/client";
import { RequestFailure } from "~/core/api/failures";
import { queryClient } from "~/core/api/queryClient";
import { object, text } from "~/core/records/read";
import { useWhileLoggedIn } from "~/core/session";

const key = ["getBal"];

const askBalance = async (): Promise<number> => {
  const { status, body } = await requestGetParsed("getBal");
  const reply = object(body);
  const amount = parseAmount(reply?.data);
  if (amount === undefined) throw new RequestFailure(text(reply?.message) ?? "Failed to load data!", status);
  return amount;
};

/** The main wallet of the player, as the back office last told it. */
export const useBalance = () =>
  useQuery({
    queryKey: key,
    queryFn: askBalance,
    enabled: useWhileLoggedIn(),
    staleTime: Number.POSITIVE_INFINITY,
  });

/** Asks anew: after every movement of money, after a game, at a tap. */
export const refreshWalletBalance = () => queryClient.invalidateQueries({ queryKey: key });
