import { type Answer, readAnswer, wordsIn } from "../records/answer";
import { text } from "../records/read";
import type { TextKey } from "../texts/texts";
import type { Reply } from "./client";
import { isRefusal, OutcomeUnknown, SessionChanged, siteGone } from "./failures";

/** Whether the site agreed. `undefined`: its reply doesn't tell. */
type Judge = (answer: Answer, status: number) => boolean | undefined;

type Options = {
  accepts?: Judge;
  /** The words of a refusal that has none. */
  unexplained?: TextKey;
  /** Said when it may have happened or not: what to do next, or where to look. */
  unknown?: TextKey;
};

/** "unsent": the site never got it, so nothing has happened. */
export type Outcome = Answer & { outcome: "accepted" | "refused" | "unsent" | "unknown" };

const bySign: Judge = ({ accepted = false }) => accepted;

/** For requests that are answered by the status alone: 200 is a yes, unless the reply says otherwise. */
export const byStatus: Judge = ({ accepted }, status) => status === 200 && accepted !== false;

/** A site that fails halfway may have done what it was sent. One that refuses says why: words mean that nothing was done. */
export const crashed = ({ all, message }: Answer, status: number) =>
  !message && (status >= 500 || (status < 400 && all.exception != null));

/** For what mustn't happen twice. */
export const unlessCrashed =
  (judge: Judge): Judge =>
  (answer, status) =>
    crashed(answer, status) ? undefined : judge(answer, status);

/** Without a yes, a no or a word nobody can tell. */
export const ifTold: Judge = ({ accepted, message }) => accepted ?? (message ? false : undefined);

const noConnection = "Please check your network connectivity and try again";

/** For what can simply be sent again. */
export const harmless: Options = { accepts: bySign, unknown: noConnection };

/**
 * What came of something sent. Only a yes may come without words. `undefined`: the session it was sent in is over, or
 * the site has gone, and nobody needs to hear of it here.
 */
export const answerTo = async (
  request: Promise<Reply>,
  {
    accepts = unlessCrashed(bySign),
    unexplained = "Something went wrong!",
    unknown = "We don't know whether this went through",
  }: Options = {},
): Promise<Outcome | undefined> => {
  const none = readAnswer(undefined);
  try {
    const { status, body } = await request;
    if (status === siteGone) return undefined;
    const answer = readAnswer(body);
    const accepted = accepts(answer, status) ?? (isRefusal(status) ? false : undefined);
    if (accepted === undefined) return { ...answer, accepted: false, outcome: "unknown", message: unknown };
    if (accepted) return { ...answer, accepted, outcome: "accepted" };
    return { ...answer, accepted, outcome: "refused", message: answer.message ?? unexplained };
  } catch (error) {
    if (error instanceof SessionChanged) return undefined;
    if (error instanceof OutcomeUnknown) return { ...none, outcome: "unknown", message: unknown };
    return { ...none, outcome: "unsent", message: noConnection };
  }
};

/**
 * The same for money that is moved, and for accounts that get some. There words under "message" are a refusal,
 * whatever stands beside them.
 */
export const answerToMoney = async (
  request: Promise<Reply>,
  { accepts = ifTold, ...options }: Options = {},
): Promise<Outcome | undefined> => {
  const answer = await answerTo(request, {
    ...options,
    accepts: unlessCrashed((reply, status) => (text(reply.all.message) ? false : accepts(reply, status))),
  });
  const refusal = answer?.outcome === "refused" && wordsIn(answer.all);
  return refusal ? { ...answer, message: refusal } : answer;
};
