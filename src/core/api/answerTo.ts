import { type Answer, readAnswer } from "../records/answer";
import type { Reply } from "./client";
import { SessionChanged } from "./failures";

/** The short answer to something sent. A refusal always has words, also without any reply. Nothing: it came too late. */
export const answerTo = async (request: Promise<Reply>): Promise<Answer | undefined> => {
  try {
    const answer = readAnswer((await request).body);
    return answer.accepted ? answer : { ...answer, message: answer.message ?? "Something went wrong!" };
  } catch (error) {
    if (error instanceof SessionChanged) return undefined;
    return readAnswer({ s: "f", m: "Please check your network connectivity and try again" });
  }
};
