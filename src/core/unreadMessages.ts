import { useQuery } from "@tanstack/react-query";
import { requestGetParsed } from "./api/client";
import { RequestFailure } from "./api/failures";
import { queryClient } from "./api/queryClient";
import { flag, object, text, whole } from "./records/read";
import { useWhileLoggedIn } from "./session";

const key = ["ajaxCheckMsgs"];

const countUnread = async (): Promise<number> => {
  const { status, body } = await requestGetParsed("api/ajaxCheckMsgs");
  const reply = object(body);
  const count = whole(reply?.inboxCnt);
  if (count === undefined) throw new RequestFailure(text(reply?.message) ?? "Failed to load data!", status);
  return flag(reply?.memoblinkstate, true) ? count : 0;
};

/** How many messages wait in the player's inbox; 0 until known. */
export const useUnreadMessages = (): number => {
  const { data = 0 } = useQuery({
    queryKey: key,
    queryFn: countUnread,
    enabled: useWhileLoggedIn(),
    staleTime: Number.POSITIVE_INFINITY,
  });
  return data;
};

/** Asks anew: after every visit to the inbox. */
export const refreshUnreadMessages = () => queryClient.invalidateQueries({ queryKey: key });
