/*
 * Counts the unread messages through a query that runs while the player is logged in, and lets
 * other code request a new count.
 */
import { useQuery } from "@tanstack/react-query";
import { requestGetParsed } from "./api/client";
import { readResponse } from "./api/fetchData";
import { queryClient } from "./api/queryClient";
import { flag, integer, object } from "./records/read";
import { useWhileLoggedIn } from "./session";

/**
 * Shared by the query and the refresh, which finds the cached count by this key.
 */
const key = ["ajaxCheckMsgs"];

const countUnread = async (): Promise<number> =>
  readResponse(await requestGetParsed("api/ajaxCheckMsgs"), (body) => {
    const response = object(body);
    return flag(response?.memoblinkstate, true) ? integer(response?.inboxCnt) : 0;
  });

/** Returns the number of unread messages in the player's inbox, or 0 until the number has loaded. */
export const useUnreadMessages = (): number => {
  // The count never becomes stale by age, so it relies on `refreshUnreadMessages` to be renewed.
  const { data = 0 } = useQuery({
    queryKey: key,
    queryFn: countUnread,
    enabled: useWhileLoggedIn(),
    staleTime: Number.POSITIVE_INFINITY,
  });
  return data;
};

export const refreshUnreadMessages = () => queryClient.invalidateQueries({ queryKey: key });
