import { sendRequest } from "~/platform/http";
import { object, text } from "../records/read";
import { onSessionEnd, sessionSignal } from "../session";
import { SessionChangedError } from "./errors";
import { backOfficeUrl, defaultHeaders } from "./headers";

let tokenRequest: Promise<string | undefined> | undefined;
let knownToken: string | undefined;

/** Returns the CSRF token if it has loaded. GET requests don't wait for the token, so they may be sent without it. */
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
 * Whether a POST could fail because the server has closed the idle connection. This happens on iPhones, which are
 * detected by `navigator.standalone`. iPhones automatically repeat a failed GET on a new connection, but not a failed
 * POST. The client therefore sends a GET for a new CSRF token before the POST.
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
