import { type Answer, readAnswer } from "../records/answer";
import type { Reply } from "./client";
import { SessionChanged } from "./failures";

type Judge = (answer: Answer, status: number) => boolean;

const judged = async (
  request: Promise<Reply>,
  accepts: Judge,
  unexplained: string,
): Promise<Answer | undefined> => {
  try {
    const { status, body } = await request;
    const answer = readAnswer(body);
    if (accepts(answer, status)) return { ...answer, accepted: true };
    return { ...answer, accepted: false, message: answer.message ?? unexplained };
  } catch (error) {
    if (error instanceof SessionChanged) return undefined;
    return readAnswer({ s: "f", m: "Please check your network connectivity and try again" });
  }
};

/** The short answer to something sent. A refusal always has words, also without any reply. Nothing: it came too late. */
export const answerTo = (request: Promise<Reply>) =>
  judged(request, ({ accepted }) => accepted, "Something went wrong!");

/** For requests that are answered by the status alone: 200 is a yes, unless the reply says otherwise. */
export const answerByStatus = (request: Promise<Reply>, unexplained = "Something went wrong!") =>
  judged(request, ({ all }, status) => status === 200 && all.s !== "f", unexplained);
