import { checkConnection } from "~/platform/connectivity";
import { askAhead, type HttpRequest, sendRequest } from "~/platform/http";
import { reportAppError, withoutSent } from "../crashReport";
import { useNavigationState } from "../navigationState";
import { object, text } from "../records/read";
import {
  endSession,
  isLoggedIn,
  onSessionEnd,
  recognisePlayer,
  sessionNumber,
  sessionSignal,
} from "../session";
import { csrfToken, forgetCsrfToken, knownCsrfToken, lineStands } from "./csrfToken";
import { isRefusal, NoConnection, OutcomeUnknown, SessionChanged, siteGone } from "./failures";
import { backOfficeAddress, defaultHeaders } from "./headers";
import type { ApiPath } from "./paths";
import { withJson } from "./siteHeaders";

export type Reply = { status: number; body: unknown };
export type FormFields = Record<string, string | Blob>;

const sessionOver = ["silahkan masuk", "page expired due to inactivity"];

export const saysSessionOver = (message: string) =>
  sessionOver.some((words) => message.toLowerCase().includes(words));

const decode = (body: string): unknown => {
  try {
    return JSON.parse(body);
  } catch {
    return undefined;
  }
};

/** Meanwhile a reply that says "session over" is no news: the player would be told that he was thrown out. */
let loggingOut = false;

/** After a token that was refused, lost or left nobody knows whose session the next one belongs to. */
let sessionInDoubt = false;
onSessionEnd(() => {
  sessionInDoubt = false;
});

/** What every reply may say, whoever asked: the site has gone, or the session is over, or another player's. */
const watch = ({ status, body }: Reply, request: HttpRequest) => {
  const reply = object(body);
  const message = text(reply?.message);
  if (status === siteGone) {
    useNavigationState.setState({ goneNotice: { title: "410", message } });
  }
  if (status === 419) {
    forgetCsrfToken();
    sessionInDoubt = isLoggedIn();
  }
  if (request.method === "POST" && reply?.exception != null && message)
    reportAppError(String(status), request.address, withoutSent(message, request));
  if (message && saysSessionOver(message)) {
    if (isLoggedIn() && !loggingOut) endSession(message);
    else forgetCsrfToken();
  }
  const player = text(reply?.player_object_id);
  if (player) recognisePlayer(player);
};

const send = async (request: HttpRequest, mustBeJson = request.method === "POST"): Promise<Reply> => {
  const startedIn = sessionNumber();
  let reply: Reply | undefined;
  try {
    const { status, body } = await sendRequest(request);
    lineStands();
    const decoded = decode(body);
    if (decoded !== undefined || isRefusal(status)) reply = { status, body: decoded };
    else if (!mustBeJson) reply = { status, body };
  } catch {
    if (request.signal?.aborted) throw new SessionChanged();
    // The device doesn't notice a network that leads nowhere.
    void checkConnection();
    if (!mustBeJson) throw new NoConnection();
  }
  if (sessionNumber() !== startedIn) throw new SessionChanged();
  if (!reply) throw new OutcomeUnknown();
  watch(reply, request);
  if (sessionNumber() !== startedIn) throw new SessionChanged();
  return reply;
};

const tokenHeader = (token: string | undefined) => (token ? { "X-CSRF-TOKEN": token } : undefined);

const getRequest = (path: ApiPath): HttpRequest => ({
  method: "GET",
  address: backOfficeAddress(path),
  headers: { ...withJson(defaultHeaders()), ...tokenHeader(knownCsrfToken()) },
  signal: sessionSignal(),
});

/** Asks, whatever the status of the answer. */
export const requestGetParsed = (path: ApiPath): Promise<Reply> => send(getRequest(path));

/** For a page that opens in a moment: it will get this answer. */
export const requestAhead = (path: ApiPath) => void askAhead(getRequest(path)).catch(() => {});

/** 401 and 419 say that there is no session left to end. */
const ended = [200, 401, 419];

/** Whether the site has ended the session. What the client knows of the player is left to the caller. */
export const requestLogout = async (): Promise<boolean> => {
  loggingOut = true;
  try {
    return ended.includes((await requestGetParsed("logout")).status);
  } finally {
    loggingOut = false;
  }
};

/** `watch` ends the session that isn't the player's. Without an answer nothing may go out in his name. */
const askWhoseSession = async () => {
  if ((await requestGetParsed("getCommonViewData")).status !== 200) throw new NoConnection();
  sessionInDoubt = false;
};

const sendWithToken = async (
  path: ApiPath,
  headers: Record<string, string>,
  content: Partial<HttpRequest>,
  mustBeJson = true,
): Promise<Reply> => {
  const startedIn = sessionNumber();
  const known = knownCsrfToken();
  const token = await csrfToken().catch((error) => {
    if (error instanceof SessionChanged) throw error;
    sessionInDoubt = isLoggedIn();
    void checkConnection();
    // Nothing has been sent yet, so nothing can have happened.
    throw new NoConnection();
  });
  if (sessionNumber() !== startedIn) throw new SessionChanged();
  if (known && token !== known) sessionInDoubt = isLoggedIn();
  if (sessionInDoubt) await askWhoseSession();
  const address = backOfficeAddress(path);
  return send(
    { method: "POST", address, headers: { ...headers, ...tokenHeader(token) }, ...content },
    mustBeJson,
  );
};

/** A page left open outlives its token. That refusal did nothing yet, so the same goes out again, once, with a new one. */
const post = async (...request: Parameters<typeof sendWithToken>): Promise<Reply> => {
  const reply = await sendWithToken(...request);
  return reply.status === 419 ? sendWithToken(...request) : reply;
};

export const requestPostJson = (path: ApiPath, fields?: Record<string, unknown>): Promise<Reply> =>
  post(path, withJson(defaultHeaders()), fields ? { json: fields } : {});

/** For a question that changes nothing and may be answered in bare words. */
export const requestCheck = (path: ApiPath, fields: Record<string, unknown>): Promise<Reply> =>
  post(path, withJson(defaultHeaders()), { json: fields }, false);

/** A form writes its own content type, with the boundary in it. */
export const requestMultipart = (path: ApiPath, fields: FormFields): Promise<Reply> =>
  post(path, defaultHeaders(), { form: fields });
