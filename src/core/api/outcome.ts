import {
  type ApiResult,
  hasCrashMessage,
  mentionsMaintenance,
  readReason,
  readResponseMessage,
  readResult,
} from "../records/apiResult";
import type { TextKey } from "../texts/texts";
import type { ApiResponse } from "./client";
import {
  isRefusal,
  isSuccessStatus,
  OutcomeUnknownError,
  RequestError,
  SessionChangedError,
  statusGone,
  statusTooManyRequests,
} from "./errors";

/** Whether the back office has accepted the request, or `undefined` if the response doesn't say. */
type AcceptanceCheck = (result: ApiResult, status: number) => boolean | undefined;

type OutcomeOptions = {
  accepts?: AcceptanceCheck;
  /** Shown to the player if the back office refuses without a message. */
  refusedMessage?: TextKey;
  /** Shown if the outcome is unknown. Tells the player what to do next or where to check. */
  unknownMessage?: TextKey;
  /** Sending the request twice is harmless. */
  repeatable?: boolean;
};

/** "unsent" means that the back office hasn't processed the request, so nothing has changed. */
export type Outcome = ApiResult & { outcome: "accepted" | "refused" | "unsent" | "unknown" };

const byFlag: AcceptanceCheck = ({ accepted = false }) => accepted;

/**
 * For endpoints that may confirm by HTTP status alone. A 2xx status is a success unless the response says otherwise.
 */
export const byStatus: AcceptanceCheck = ({ accepted }, status) =>
  isSuccessStatus(status) && accepted !== false;

/**
 * Sent by a proxy that gets no valid response from the back office. The back office may still be processing the
 * request.
 */
const badGatewayStatuses = [502, 504];

/**
 * Whether the server crashed while processing the request. The request may have taken effect nevertheless. A refusal,
 * which has no effect, contains a message for the player.
 */
export const isServerCrash = ({ all, message }: ApiResult, status: number) => {
  const crashReported = hasCrashMessage(all) && !mentionsMaintenance(message);
  return (
    badGatewayStatuses.includes(status) ||
    (status >= 500 && (crashReported || !message)) ||
    (status < 400 && crashReported && !message)
  );
};

/** Uses the response's success flag. Without a flag, a message means a refusal, and no message means unknown. */
export const byFlagOrMessage: AcceptanceCheck = ({ accepted, message }) =>
  accepted ?? (message ? false : undefined);

const noConnectionMessage = "Please check your network connectivity and try again";

/** For requests that the player can simply send again. */
export const safeToRetry: OutcomeOptions = { repeatable: true, unknownMessage: noConnectionMessage };

/**
 * Returns the outcome of a write request. Every outcome except "accepted" has a message for the player. Returns
 * `undefined` if the session has changed or the site is gone, because no message is needed then.
 */
export const resolveOutcome = async (
  request: Promise<ApiResponse>,
  {
    accepts = byFlag,
    refusedMessage = "Something went wrong!",
    unknownMessage = "We don't know whether this went through",
    repeatable = false,
  }: OutcomeOptions = {},
): Promise<Outcome | undefined> => {
  const emptyResult = readResult(undefined);
  try {
    const { status, body } = await request;
    if (status === statusGone) return undefined;
    const result = readResult(body);
    if (status === statusTooManyRequests)
      return { ...result, accepted: false, outcome: "unsent", message: result.reason ?? "tooManyRequests" };
    const unclear = !repeatable && isServerCrash(result, status);
    const accepted = unclear
      ? undefined
      : (accepts(result, status) ?? (isRefusal(status) ? false : undefined));
    if (accepted === undefined)
      return { ...result, accepted: false, outcome: "unknown", message: unknownMessage };
    if (accepted) return { ...result, accepted, outcome: "accepted" };
    return { ...result, accepted, outcome: "refused", message: result.reason ?? refusedMessage };
  } catch (error) {
    if (error instanceof SessionChangedError) return undefined;
    if (error instanceof OutcomeUnknownError)
      return { ...emptyResult, outcome: "unknown", message: unknownMessage };
    // Either there is no connection, or an earlier read request was refused, for example the request for the form
    // token. In both cases, the write request wasn't sent.
    const refusal = error instanceof RequestError ? error : undefined;
    if (refusal?.status === statusGone) return undefined;
    const message = refusal ? (refusal.serverMessage ?? "tooManyRequests") : noConnectionMessage;
    return { ...emptyResult, outcome: "unsent", message };
  }
};

/**
 * Like `resolveOutcome`, for withdrawals, transfers between wallets and new receiving accounts. These endpoints refuse a
 * request by a text in the "message" field, even if the response also contains a success flag.
 */
export const resolveOutcomeByMessage = async (
  request: Promise<ApiResponse>,
  { accepts = byFlagOrMessage, ...options }: OutcomeOptions = {},
): Promise<Outcome | undefined> => {
  const result = await resolveOutcome(request, {
    ...options,
    accepts: (response, status) => (readResponseMessage(response.all) ? false : accepts(response, status)),
  });
  // Ignores "m", because it may describe a success.
  const refusal = result?.outcome === "refused" && readResponseMessage(result.all);
  return refusal ? { ...result, message: readReason(result.all) } : result;
};
