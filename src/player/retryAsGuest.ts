import { type Reply, requestLogout } from "~/core/api/client";
import { isSuccessStatus, NetworkError, OutcomeUnknownError } from "~/core/api/errors";
import { wordsIn } from "~/core/records/answer";
import { isLoggedIn } from "~/core/session";
import { waitAtMost } from "~/core/waitAtMost";

/** How long a second try waits for the first. A dead connection would take a minute, a new one may work at once. */
const timeForFirst = 5_000;
let last: Promise<unknown> = Promise.resolve();

/**
 * For whatever may begin or end a session on the way in: one at a time. Otherwise the end of a session that nobody knew
 * of might cut off the login that has just succeeded.
 */
export const oneByOne = <T>(work: () => Promise<T>): Promise<T> => {
  const working = waitAtMost(timeForFirst, last).then(work);
  last = working.catch(() => {});
  return working;
};

/** A request that changes something fails when a web page answers it. Here that page is a reply like others. */
const pageIn = (error: unknown): Reply => {
  if (error instanceof OutcomeUnknownError && error.status && isSuccessStatus(error.status))
    return { status: error.status, body: "" };
  throw error;
};

/**
 * Whether the site has led the request to another page, which may be missing. A refusal, such as of a wrong password,
 * doesn't count: sent again, it would be a second wrong try.
 */
const isLedAway = ({ status, body }: Reply) =>
  isSuccessStatus(status) ? typeof body === "string" : status === 404 && !wordsIn(body);

/**
 * Many sites let only strangers log in or register, and lead a player who is logged in to another page. He may not know
 * that he is: the answer to his first try was lost. So that session ends, and the same request goes out once more.
 */
export const retryAsGuest = async (request: () => Promise<Reply>): Promise<Reply> => {
  const reply = await request().catch(pageIn);
  // The registration form may have waited for a login that has let the player in: that session has to last.
  if (!isLedAway(reply) || isLoggedIn()) return reply;
  if (!(await requestLogout())) throw new NetworkError();
  return request();
};
