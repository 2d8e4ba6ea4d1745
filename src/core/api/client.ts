import { checkConnection } from "~/platform/connectivity";
import { type HttpReply, type HttpRequest, prefetch, sendRequest } from "~/platform/http";
import { redactRequestData, reportAppError } from "../crashReport";
import { useNavigationState } from "../navigationState";
import { readAnswer } from "../records/answer";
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
import { backOfficeAddress, defaultHeaders } from "./headers";
import type { ApiPath } from "./paths";
import { changeSession, runExclusiveRead, runRead } from "./requestQueue";
import { withJson } from "./siteHeaders";

export type Reply = Pick<HttpReply, "status" | "redirectTo"> & { body: unknown };
export type FormFields = Record<string, string | Blob>;

/** What a POST carries; its headers follow from it. */
type Content = Pick<HttpRequest, "json" | "form">;

/** Finds "please log in" in Indonesian. "Silahkan masukkan", "please enter", doesn't count: an amount may follow. */
const saysSessionOver = (message = "") => /silahkan masuk\b|page expired due to inactivity/i.test(message);

/** Refused without a word of the site's own. A wrong PIN may be answered by 401, too, but in words, or with a code. */
const isBareRefusal = ({ status, body }: Reply) => {
  const { message, all } = readAnswer(body);
  return status === 401 && /^(unauthenticated\.?)?$/i.test(message ?? text(all.m) ?? text(all.message) ?? "");
};

/**
 * Whether a reply refuses for want of a session. A reply that accepts ends none, though it may ask for a login too: with
 * the password that the player has just changed.
 */
export const endsSession = (reply: Reply): boolean => {
  const { accepted, message } = readAnswer(reply.body);
  if (accepted) return false;
  return (
    saysSessionOver(text(object(reply.body)?.message)) || saysSessionOver(message) || isBareRefusal(reply)
  );
};

const decode = (body: string): unknown => {
  try {
    return JSON.parse(body);
  } catch {
    return undefined;
  }
};

/** While the player logs out, "session over" is no news: otherwise he would be told that he was thrown out. */
let loggingOut = false;

/** Set when a token was refused, lost or replaced: the next one may belong to another player's session. */
let sessionInDoubt = false;
onSessionEnd(() => {
  sessionInDoubt = false;
});

/** What every reply may say, whoever asked: the site has gone, or the session is over, or another player's. */
const watch = ({ status, body }: Reply, request: HttpRequest) => {
  const reply = object(body);
  const message = text(reply?.message);
  if (status === statusGone) {
    useNavigationState.setState({ goneNotice: { title: "410", message } });
  }
  if (status === 419) {
    forgetCsrfToken();
    sessionInDoubt = isLoggedIn();
  }
  if (request.method === "POST" && reply?.exception != null && message)
    reportAppError(String(status), request.address, redactRequestData(message, request));
  if (endsSession({ status, body })) {
    if (isLoggedIn() && !loggingOut) endSession();
    else forgetCsrfToken();
  }
  const player = text(reply?.player_object_id);
  if (player) checkSessionOwner(player);
};

/** A question may be answered by anything, but what changes something only by JSON or a status that refuses it. */
const usableReply = (reply: HttpReply, isQuestion: boolean): Reply | undefined => {
  const body = decode(reply.body);
  if (body !== undefined || isRefusal(reply.status)) return { ...reply, body };
  return isQuestion ? reply : undefined;
};

const send = async (request: HttpRequest): Promise<Reply> => {
  const startedIn = sessionNumber();
  // Only questions have a signal. What changes something goes on, also when its session ends.
  const isQuestion = request.signal !== undefined;
  let answer: HttpReply | undefined;
  try {
    answer = await sendRequest(request);
    markConnectionAlive();
  } catch {
    if (request.signal?.aborted) throw new SessionChangedError();
    // The device itself doesn't notice a network that leads nowhere.
    void checkConnection();
    if (isQuestion) throw new NetworkError();
  }
  if (sessionNumber() !== startedIn) throw new SessionChangedError();
  const reply = answer && usableReply(answer, isQuestion);
  if (!reply) throw new OutcomeUnknownError(answer?.status);
  // Back offices also refuse so what they guard by mistake: `getBal` tells whether the player is still in.
  const tellsLittle = isQuestion && isBareRefusal(reply) && request.address !== backOfficeAddress("getBal");
  if (tellsLittle && isLoggedIn() && !loggingOut) await send(getRequest("getBal")).catch(() => {});
  else watch(reply, request);
  if (sessionNumber() !== startedIn) throw new SessionChangedError();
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
export const requestGetParsed = (path: ApiPath, how?: Pick<HttpRequest, "manualRedirect">): Promise<Reply> =>
  runRead(() => send({ ...getRequest(path), ...how }));

/** The same for what the session has to remember: a form's token, a captcha's code. */
export const requestGetExclusive = (path: ApiPath): Promise<Reply> =>
  runExclusiveRead(() => send(getRequest(path)));

/** For a page that opens in a moment: it will get this answer. */
export const prefetchGet = (path: ApiPath) => void prefetch(getRequest(path)).catch(() => {});

/** Whether the site has ended the session. The caller clears what the client knows of the player. */
export const requestLogout = async (): Promise<boolean> => {
  loggingOut = true;
  try {
    const { status } = await changeSession(() => send(getRequest("logout")));
    // 401 and 419 say that there is none left to end.
    return isSuccessStatus(status) || status === 401 || status === 419;
  } finally {
    loggingOut = false;
  }
};

/** If it is another player's, `watch` ends the session. Without an answer nothing may go out in the player's name. */
const askWhoseSession = async () => {
  if (!isSuccessStatus((await send(getRequest("getCommonViewData"))).status)) throw new NetworkError();
  sessionInDoubt = false;
};

/**
 * When a line breaks before the answer has begun, browsers send the same POST again without telling the page. The web
 * server lets each mark through once, so the copy does nothing. Questions go without one: their copy is welcome.
 */
const idempotencyHeader = () => ({
  "X-Once": `${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`,
});

const sendWithToken = async (path: ApiPath, content: Content, isQuestion: boolean): Promise<Reply> => {
  const startedIn = sessionNumber();
  const known = knownCsrfToken();
  const token = await csrfToken().catch((error) => {
    if (error instanceof SessionChangedError) throw error;
    sessionInDoubt = isLoggedIn();
    void checkConnection();
    // Nothing has been sent yet, so nothing can have happened.
    throw new NetworkError();
  });
  if (sessionNumber() !== startedIn) throw new SessionChangedError();
  if (known && token !== known) sessionInDoubt = isLoggedIn();
  if (sessionInDoubt) await askWhoseSession();
  // A form writes its own content type, with the boundary in it.
  const headers = content.form ? defaultHeaders() : withJson(defaultHeaders());
  return send({
    method: "POST",
    address: backOfficeAddress(path),
    headers: { ...headers, ...tokenHeader(token), ...(!isQuestion && idempotencyHeader()) },
    ...content,
    signal: isQuestion ? sessionSignal() : undefined,
  });
};

/**
 * A page left open outlives its token. The site refuses (419) and does nothing: so this sends again, with a new one.
 */
const post = async (path: ApiPath, content: Content, isQuestion = false): Promise<Reply> => {
  const reply = await sendWithToken(path, content, isQuestion);
  return reply.status === 419 ? sendWithToken(path, content, isQuestion) : reply;
};

export const requestPostJson = (path: ApiPath, json?: Record<string, unknown>): Promise<Reply> =>
  post(path, { json });

export const requestMultipart = (path: ApiPath, form: FormFields): Promise<Reply> => post(path, { form });

/**
 * For questions that the site takes only by POST. They change nothing, so they end with their session as those by GET
 * do. The answer may be a text that is no JSON.
 */
export const requestPostQuery = (path: ApiPath, content: Content = {}): Promise<Reply> =>
  runRead(() => post(path, content, true));
