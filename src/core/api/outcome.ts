import { type Answer, readAnswer, speaksOfMaintenance, tellsOfCrash, wordsIn } from "../records/answer";
import type { TextKey } from "../texts/texts";
import type { Reply } from "./client";
import {
  isRefusal,
  isSuccessStatus,
  OutcomeUnknownError,
  RequestError,
  SessionChangedError,
  statusGone,
  statusTooManyRequests,
} from "./errors";

/** Whether the site agreed. `undefined`: its reply doesn't tell. */
type Judge = (answer: Answer, status: number) => boolean | undefined;

type Options = {
  accepts?: Judge;
  /** What the player reads when a refusal comes without words. */
  unexplained?: TextKey;
  /** Said when it may have happened or not: what to do next, or where to look. */
  unknown?: TextKey;
  /** Nobody minds if it happens twice. */
  repeatable?: boolean;
};

/** "unsent": the site never got it, so nothing has happened. */
export type Outcome = Answer & { outcome: "accepted" | "refused" | "unsent" | "unknown" };

const byFlag: Judge = ({ accepted = false }) => accepted;

/** For requests that are answered by the status alone: a good one is a yes, unless the reply says otherwise. */
export const byStatus: Judge = ({ accepted }, status) => isSuccessStatus(status) && accepted !== false;

/** A gateway before the site answers so when the site took too long: it may still be at work. */
const badGatewayStatuses = [502, 504];

/** A site that fails halfway may have done what it was sent. One that refuses says why: words mean that nothing was done. */
export const isServerCrash = ({ all, message }: Answer, status: number) => {
  const told = tellsOfCrash(all) && !speaksOfMaintenance(message);
  return (
    badGatewayStatuses.includes(status) ||
    (status >= 500 && (told || !message)) ||
    (status < 400 && told && !message)
  );
};

/** A plain yes or no counts. Words without either are a refusal, and with nothing at all nobody can tell. */
export const byFlagOrMessage: Judge = ({ accepted, message }) => accepted ?? (message ? false : undefined);

const noConnection = "Please check your network connectivity and try again";

/** For what can simply be sent again. */
export const safeToRetry: Options = { repeatable: true, unknown: noConnection };

/**
 * What came of something sent: only "accepted" may come without words for the player. `undefined`: the session it was
 * sent in is over, or the site has gone, and nobody needs to hear of it here.
 */
export const resolveOutcome = async (
  request: Promise<Reply>,
  {
    accepts = byFlag,
    unexplained = "Something went wrong!",
    unknown = "We don't know whether this went through",
    repeatable = false,
  }: Options = {},
): Promise<Outcome | undefined> => {
  const none = readAnswer(undefined);
  try {
    const { status, body } = await request;
    if (status === statusGone) return undefined;
    const answer = readAnswer(body);
    if (status === statusTooManyRequests)
      return { ...answer, accepted: false, outcome: "unsent", message: answer.message ?? "tooManyRequests" };
    const unclear = !repeatable && isServerCrash(answer, status);
    const accepted = unclear
      ? undefined
      : (accepts(answer, status) ?? (isRefusal(status) ? false : undefined));
    if (accepted === undefined) return { ...answer, accepted: false, outcome: "unknown", message: unknown };
    if (accepted) return { ...answer, accepted, outcome: "accepted" };
    return { ...answer, accepted, outcome: "refused", message: answer.message ?? unexplained };
  } catch (error) {
    if (error instanceof SessionChangedError) return undefined;
    if (error instanceof OutcomeUnknownError) return { ...none, outcome: "unknown", message: unknown };
    // What had to be asked first was refused.
    const refusal = error instanceof RequestError ? error : undefined;
    if (refusal?.status === statusGone) return undefined;
    const message = refusal ? (refusal.words ?? "tooManyRequests") : noConnection;
    return { ...none, outcome: "unsent", message };
  }
};

/**
 * The same for money that is moved, and for the accounts it goes to. There words under "message" are a refusal,
 * whatever stands beside them.
 */
export const resolveMoneyOutcome = async (
  request: Promise<Reply>,
  { accepts = byFlagOrMessage, ...options }: Options = {},
): Promise<Outcome | undefined> => {
  const answer = await resolveOutcome(request, {
    ...options,
    accepts: (reply, status) => (wordsIn(reply.all) ? false : accepts(reply, status)),
  });
  const refusal = answer?.outcome === "refused" && wordsIn(answer.all);
  return refusal ? { ...answer, message: refusal } : answer;
};
