import { type Reply, requestLogout } from "~/core/api/client";
import { forgetCsrfToken } from "~/core/api/csrfToken";
import { isFine, NoConnection, OutcomeUnknown } from "~/core/api/failures";
import { wordsIn } from "~/core/records/answer";

/** What is to change something fails when a page answers; a question brings the page. */
const pageIn = (error: unknown): Reply => {
  if (error instanceof OutcomeUnknown && error.status && isFine(error.status))
    return { status: error.status, body: "" };
  throw error;
};

/** The page may be missing, too. A refusal, of a wrong password say, is none: sent again, it would count twice. */
const isLedAway = ({ status, body }: Reply) =>
  isFine(status) ? typeof body === "string" : status === 404 && !wordsIn(body);

/**
 * Many a site lets only strangers log in or register. It leads a player who is in to a page of its own, also one who
 * doesn't know that he is, because the answer to his first try was lost. So that session ends, and the same goes out
 * once more.
 */
export const asStranger = async (request: () => Promise<Reply>): Promise<Reply> => {
  const reply = await request().catch(pageIn);
  if (!isLedAway(reply)) return reply;
  if (!(await requestLogout())) throw new NoConnection();
  forgetCsrfToken();
  return request();
};
