import { type ApiResponse, requestLogout } from "~/core/api/client";
import { isSuccessStatus, NetworkError, OutcomeUnknownError } from "~/core/api/errors";
import { readResponseMessage } from "~/core/records/apiResult";
import { isLoggedIn } from "~/core/session";
import { waitAtMost } from "~/core/waitAtMost";

/**
 * Maximum wait in milliseconds. A request on a lost connection fails only after a minute, but the next request may
 * succeed immediately on a new connection.
 */
const maxWaitForPrevious = 5_000;
let previous: Promise<unknown> = Promise.resolve();

/**
 * Runs login and registration requests one after the other, because the logout in `retryAsGuest` could otherwise end a
 * session that has just started. Waits for the previous request for a few seconds at most.
 */
export const runOneAtATime = <T>(work: () => Promise<T>): Promise<T> => {
  const working = waitAtMost(maxWaitForPrevious, previous).then(work);
  previous = working.catch(() => {});
  return working;
};

/**
 * A write request rejects if the response is a web page. This function returns the response instead, because a web page
 * may mean that the site has redirected the request.
 */
const toPageResponse = (error: unknown): ApiResponse => {
  if (error instanceof OutcomeUnknownError && error.status && isSuccessStatus(error.status))
    return { status: error.status, body: "" };
  throw error;
};

/**
 * Whether the site has redirected the request to another page. The other page may be missing (404). A refusal doesn't
 * count as a redirect, because sending a wrong password again would be a second failed attempt.
 */
const isRedirected = ({ status, body }: ApiResponse) =>
  isSuccessStatus(status) ? typeof body === "string" : status === 404 && !readResponseMessage(body);

/**
 * Many sites only let guests log in or register, and redirect a logged-in player to another page. The player may not
 * know that they are logged in, because the response to their first attempt was lost. So this ends the session and
 * sends the request again.
 */
export const retryAsGuest = async (request: () => Promise<ApiResponse>): Promise<ApiResponse> => {
  const response = await request().catch(toPageResponse);
  // The player may have logged in since they opened the registration form. The new session has to continue, so don't
  // log out.
  if (!isRedirected(response) || isLoggedIn()) return response;
  if (!(await requestLogout())) throw new NetworkError();
  return request();
};
