import { checkConnection } from "~/platform/connectivity";
import { type HttpRequest, prefetch, type RawResponse, sendRequest } from "~/platform/http";
import { redactRequestData, reportAppError } from "../crashReport";
import { useNavigationState } from "../navigationState";
import { readResult } from "../records/apiResult";
import { object, text } from "../records/read";
import {
  checkSessionOwner,
  endSession,
  isLoggedIn,
  onSessionEnd,
  sessionNumber,
  sessionSignal,
} from "../session";
import { csrfToken, forgetCsrfToken, knownCsrfToken, markConnectionAlive } from "./csrfToken";
import {
  isRefusal,
  isSuccessStatus,
  NetworkError,
  OutcomeUnknownError,
  SessionChangedError,
  statusGone,
} from "./errors";
import { backOfficeUrl, defaultHeaders } from "./headers";
import type { ApiPath } from "./paths";
import { runExclusiveRead, runRead, runSessionChange } from "./requestQueue";
import { withJson } from "./siteHeaders";

export type ApiResponse = Pick<RawResponse, "status" | "redirectTo"> & { body: unknown };
export type FormFields = Record<string, string | Blob>;

type RequestBody = Pick<HttpRequest, "json" | "form">;

/**
 * Recognises messages about an expired session. "silahkan masuk" is Indonesian for "please log in", but "silahkan
 * masukkan" means "please enter".
 */
const isSessionOverMessage = (message = "") =>
  /silahkan masuk\b|page expired due to inactivity/i.test(message);

/**
 * Whether the status is 401 and the response gives no reason except "Unauthenticated". The status is also 401 after a
 * wrong PIN, but then the response contains a message or a code.
 */
const isUnexplained401 = ({ status, body }: ApiResponse) => {
  const { message, all } = readResult(body);
  return status === 401 && /^(unauthenticated\.?)?$/i.test(message ?? text(all.m) ?? text(all.message) ?? "");
};

/**
 * Whether a response says that the session has expired. A success doesn't count, even if its message contains "please
 * log in", for example after a change of password.
 */
export const endsSession = (response: ApiResponse): boolean => {
  const { accepted, message } = readResult(response.body);
  if (accepted) return false;
  return (
    isSessionOverMessage(text(object(response.body)?.message)) ||
    isSessionOverMessage(message) ||
    isUnexplained401(response)
  );
};

const parseJson = (body: string): unknown => {
  try {
    return JSON.parse(body);
  } catch {
    return undefined;
  }
};

/** Set during a logout, because the "session expired" notice must not appear then. */
let loggingOut = false;

/**
 * Whether to check the session's owner before the next POST. Set if a logged-in player's CSRF token was refused,
 * replaced or not loaded, because the session may belong to another player now.
 */
let ownerCheckNeeded = false;
onSessionEnd(() => {
  ownerCheckNeeded = false;
});

/**
 * Handles what any response may report: the site is gone, the CSRF token or session has expired, the server has
 * crashed, or the session belongs to another player.
 */
const inspectResponse = ({ status, body }: ApiResponse, request: HttpRequest) => {
  const response = object(body);
  const message = text(response?.message);
  if (status === statusGone) {
    useNavigationState.setState({ goneNotice: { title: "410", message } });
  }
  if (status === 419) {
    forgetCsrfToken();
    ownerCheckNeeded = isLoggedIn();
  }
  if (request.method === "POST" && response?.exception != null && message)
    reportAppError(String(status), request.url, redactRequestData(message, request));
  if (endsSession({ status, body })) {
    if (isLoggedIn() && !loggingOut) endSession();
    else forgetCsrfToken();
  }
  const player = text(response?.player_object_id);
  if (player) checkSessionOwner(player);
};

/**
 * Returns `undefined` if the response to a write request is neither JSON nor a refusal (4xx), because the outcome is
 * unknown then. Read requests accept any response.
 */
const toApiResponse = (response: RawResponse, isRead: boolean): ApiResponse | undefined => {
  const body = parseJson(response.body);
  if (body !== undefined || isRefusal(response.status)) return { ...response, body };
  return isRead ? response : undefined;
};

const send = async (request: HttpRequest): Promise<ApiResponse> => {
  const sessionAtStart = sessionNumber();
  // Only read requests and the logout have a signal, because other write requests have to continue if the session ends.
  const isRead = request.signal !== undefined;
  let response: RawResponse | undefined;
  try {
    response = await sendRequest(request);
    markConnectionAlive();
  } catch {
    if (request.signal?.aborted) throw new SessionChangedError();
    // Checks the connection, because the device may count as online although the network has no internet access.
    void checkConnection();
    if (isRead) throw new NetworkError();
  }
  if (sessionNumber() !== sessionAtStart) throw new SessionChangedError();
  const parsedResponse = response && toApiResponse(response, isRead);
  if (!parsedResponse) throw new OutcomeUnknownError(response?.status);
  // Some endpoints return 401 although the player is logged in. In that case, a `getBal` request checks whether the
  // session has expired.
  const isAmbiguous = isRead && isUnexplained401(parsedResponse) && request.url !== backOfficeUrl("getBal");
  if (isAmbiguous && isLoggedIn() && !loggingOut) await send(createGetRequest("getBal")).catch(() => {});
  else inspectResponse(parsedResponse, request);
  if (sessionNumber() !== sessionAtStart) throw new SessionChangedError();
  return parsedResponse;
};

const tokenHeader = (token: string | undefined) => (token ? { "X-CSRF-TOKEN": token } : undefined);

const createGetRequest = (path: ApiPath): HttpRequest => ({
  method: "GET",
  url: backOfficeUrl(path),
  headers: { ...withJson(defaultHeaders()), ...tokenHeader(knownCsrfToken()) },
  signal: sessionSignal(),
});

/** Sends a GET request. Also resolves if the response has an error status, unless the response ends the session. */
export const requestGetParsed = (
  path: ApiPath,
  options?: Pick<HttpRequest, "manualRedirect">,
): Promise<ApiResponse> => runRead(() => send({ ...createGetRequest(path), ...options }));

/** Like `requestGetParsed`, for endpoints that store something in the session, such as a form token. */
export const requestGetExclusive = (path: ApiPath): Promise<ApiResponse> =>
  runExclusiveRead(() => send(createGetRequest(path)));

/** Loads the response early for a page that is about to open. */
export const prefetchGet = (path: ApiPath) => void prefetch(createGetRequest(path)).catch(() => {});

/** Returns whether the back office has ended the session. The caller has to clear the player's data. */
export const requestLogout = async (): Promise<boolean> => {
  loggingOut = true;
  try {
    const { status } = await runSessionChange(() => send(createGetRequest("logout")));
    // 401 and 419 mean that the session had already ended.
    return isSuccessStatus(status) || status === 401 || status === 419;
  } finally {
    loggingOut = false;
  }
};

/**
 * Checks that the session still belongs to the player. `inspectResponse` ends the session if the response contains
 * another player's ID. Rejects if the session has ended or the request fails, so that the caller's POST isn't sent.
 */
const requestOwnerCheck = async () => {
  if (!isSuccessStatus((await send(createGetRequest("getCommonViewData"))).status)) throw new NetworkError();
  ownerCheckNeeded = false;
};

/**
 * Returns a header with a unique ID for a write request. If a connection is lost before the response starts, browsers
 * send a POST again without notifying the page. The web server accepts each `X-Once` value only once an hour, so the
 * duplicate has no effect. Read requests don't need the header, because repeating them is harmless.
 */
const idempotencyHeader = () => ({
  "X-Once": `${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`,
});

const sendWithToken = async (path: ApiPath, body: RequestBody, isRead: boolean): Promise<ApiResponse> => {
  const sessionAtStart = sessionNumber();
  const knownToken = knownCsrfToken();
  const token = await csrfToken().catch((error) => {
    if (error instanceof SessionChangedError) throw error;
    ownerCheckNeeded = isLoggedIn();
    void checkConnection();
    // Only the request for the token has failed. The POST hasn't been sent, so nothing has changed.
    throw new NetworkError();
  });
  if (sessionNumber() !== sessionAtStart) throw new SessionChangedError();
  if (knownToken && token !== knownToken) ownerCheckNeeded = isLoggedIn();
  if (ownerCheckNeeded) await requestOwnerCheck();
  // The HTTP client sets the content type of a form, because this header contains the boundary between the fields.
  const headers = body.form ? defaultHeaders() : withJson(defaultHeaders());
  return send({
    method: "POST",
    url: backOfficeUrl(path),
    headers: { ...headers, ...tokenHeader(token), ...(!isRead && idempotencyHeader()) },
    ...body,
    signal: isRead ? sessionSignal() : undefined,
  });
};

/**
 * Sends a POST request. If the back office refuses the CSRF token (419), sends the request once more with a new token.
 * This is safe, because a refused request has no effect. Tokens expire while a page stays open.
 */
const post = async (path: ApiPath, body: RequestBody, isRead = false): Promise<ApiResponse> => {
  const response = await sendWithToken(path, body, isRead);
  return response.status === 419 ? sendWithToken(path, body, isRead) : response;
};

export const requestPostJson = (path: ApiPath, json?: Record<string, unknown>): Promise<ApiResponse> =>
  post(path, { json });

export const requestMultipart = (path: ApiPath, form: FormFields): Promise<ApiResponse> =>
  post(path, { form });

/**
 * For read requests that the back office only accepts as POST. Like GET requests, they are aborted when the session
 * ends. The response may be plain text instead of JSON.
 */
export const requestPostQuery = (path: ApiPath, body: RequestBody = {}): Promise<ApiResponse> =>
  runRead(() => post(path, body, true));
