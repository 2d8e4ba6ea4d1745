import { type Answer, readAnswer } from "../records/answer";
import type { TextKey } from "../texts/texts";
import type { Reply } from "./client";
import { OutcomeUnknown, SessionChanged } from "./failures";

type Judge = (answer: Answer, status: number) => boolean;

const noConnection = "Please check your network connectivity and try again";

const judged = async (
  request: Promise<Reply>,
  accepts: Judge,
  unexplained: TextKey,
  unanswered: TextKey = noConnection,
): Promise<Answer | undefined> => {
  try {
    const { status, body } = await request;
    const answer = readAnswer(body);
    if (accepts(answer, status)) return { ...answer, accepted: true };
    return { ...answer, accepted: false, message: answer.message ?? unexplained };
  } catch (error) {
    if (error instanceof SessionChanged) return undefined;
    return readAnswer({ s: "f", m: error instanceof OutcomeUnknown ? unanswered : noConnection });
  }
};

/**
 * The short answer to something sent. A refusal always has words, also without any reply: `unanswered` is for
 * what can't simply be tried again. Nothing: it came too late.
 */
export const answerTo = (request: Promise<Reply>, unanswered?: TextKey) =>
  judged(request, ({ accepted }) => accepted, "Something went wrong!", unanswered);

/** For requests that are answered by the status alone: 200 is a yes, unless the reply says otherwise. */
export const answerByStatus = (
  request: Promise<Reply>,
  unexplained: TextKey = "Something went wrong!",
  unanswered?: TextKey,
) => judged(request, ({ all }, status) => status === 200 && all.s !== "f", unexplained, unanswered);
