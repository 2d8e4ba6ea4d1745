import { sendRequest } from "~/platform/http";
import { object, text } from "../records/read";
import { onSessionEnd, sessionSignal } from "../session";
import { SessionChangedError } from "./errors";
import { backOfficeUrl, defaultHeaders } from "./headers";

let tokenRequest: Promise<string | undefined> | undefined;
let knownToken: string | undefined;

/** Returns `undefined` if no token has been loaded. GET requests are then sent without it instead of waiting. */
export const knownCsrfToken = () => knownToken;

export const forgetCsrfToken = () => {
  tokenRequest = undefined;
  knownToken = undefined;
};
onSessionEnd(forgetCsrfToken);

let lastResponseAt = 0;

export const markConnectionAlive = () => {
  lastResponseAt = Date.now();
};

/**
 * On iPhones, detected by `navigator.standalone`, a POST fails if the server has closed the idle connection. The
 * browser repeats a GET automatically on a new connection, so a new token is loaded before the POST.
 */
const mayLosePost = () => "standalone" in navigator && Date.now() - lastResponseAt > 4_000;

const fetchToken = async () => {
  const signal = sessionSignal();
  const response = await sendRequest({
    method: "GET",
    url: backOfficeUrl("ajaxCSRFToken"),
    headers: defaultHeaders(),
    signal,
  }).catch((error) => {
    throw signal.aborted ? new SessionChangedError() : error;
  });
  markConnectionAlive();
  return text(object(JSON.parse(response.body))?.data);
};

/**
 * Returns the session's CSRF token. Concurrent callers share one request. After a failure, the next call sends a new
 * request.
 */
export const csrfToken = (): Promise<string | undefined> => {
  if (knownToken && mayLosePost()) forgetCsrfToken();
  if (!tokenRequest) {
    const request = fetchToken();
    const storeToken = (newToken?: string) => {
      if (tokenRequest !== request) return;
      if (newToken) knownToken = newToken;
      else forgetCsrfToken();
    };
    request.then(storeToken, () => storeToken());
    tokenRequest = request;
  }
  return tokenRequest;
};
