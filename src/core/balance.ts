import { useQuery } from "@tanstack/react-query";
import { requestGetParsed } from "./api/client";
import { RequestFailure } from "./api/failures";
import { parseAmount } from "./money";
import { queryClient } from "./queryClient";
import { object, text } from "./records/read";
import { useWhileLoggedIn } from "./session";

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
