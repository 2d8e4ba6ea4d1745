import { useQuery } from "@tanstack/react-query";
import { readReply } from "./api/ask";
import { requestGetParsed } from "./api/client";
import { queryClient } from "./api/queryClient";
import { flag, object, whole } from "./records/read";
import { useWhileLoggedIn } from "./session";

const key = ["ajaxCheckMsgs"];

const countUnread = async (): Promise<number> =>
  readReply(await requestGetParsed("api/ajaxCheckMsgs"), (body) => {
    const reply = object(body);
    return flag(reply?.memoblinkstate, true) ? whole(reply?.inboxCnt) : 0;
  });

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

/** Asks anew: whenever the inbox is asked for, and after a notice. */
export const refreshUnreadMessages = () => queryClient.invalidateQueries({ queryKey: key });
