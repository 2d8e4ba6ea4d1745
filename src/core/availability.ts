import { type QueryKey, queryOptions, skipToken } from "@tanstack/react-query";
import { type Reply, requestPostQuery } from "./api/client";
import { RequestError, statusTooManyRequests } from "./api/errors";
import type { ApiPath } from "./api/paths";
import type { Fault } from "./fieldRules";
import { type AccountKind, accountMethods } from "./records/accountProvider";
import { isHtml } from "./records/plainText";
import { object } from "./records/read";
import type { TextKey } from "./texts/texts";

/** A question of the back office's: may this text be taken? */
export type Availability = {
  path: ApiPath;
  field: string;
  more?: Record<string, string>;
  /** What the player reads when the answer is a plain "no". */
  otherwise?: TextKey;
};

export const freeUserName: Availability = {
  path: "checkUserNameAvailability",
  field: "user_name",
  otherwise: "UserNameValidationError2",
};
export const freeEmail: Availability = { path: "checkExistingEmail", field: "email" };
export const freeMobileNumber: Availability = { path: "checkExistingMobile", field: "mobile_no" };
export const knownReferralCode: Availability = { path: "checkRefCodeAvailability", field: "ref_code" };
export const freeAccountNumber = (kind: AccountKind): Availability => ({
  path: "checkAccNo",
  field: "acc_no",
  more: { method: accountMethods[kind] },
  otherwise: "AccountNumberValidationError3",
});

/** Waits for a pause in the typing. Without it each letter would send a question; `signal` breaks off at the next one. */
export const debounceTyping = async (signal: AbortSignal) => {
  await new Promise((resolve) => setTimeout(resolve, 400));
  signal.throwIfAborted();
};

/**
 * What an availability check says against a text. `true` and "true" mean free. A reply that is neither true nor words (an
 * error, a web page) and the words of a server that is broken or overrun don't hold the player up: the back office checks
 * again.
 */
export const availabilityFault = ({ status, body }: Reply, otherwise?: TextKey): Fault | undefined => {
  if (status >= 500 || status === statusTooManyRequests) return undefined;
  if (body === false || body === "false" || body === "") return otherwise;
  return typeof body === "string" && body !== "true" && !isHtml(body) ? { said: body } : undefined;
};

/** Asks whether anything speaks against a text. Without a `question` nothing is asked. */
export const availabilityQuery = (question: Availability | undefined, text: string) => {
  const queryKey: QueryKey = ["availability", question, text];
  return queryOptions({
    queryKey,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
    // A registration breaks it off. Asked again behind that, the site would call the player's own name taken.
    retry: false,
    queryFn: question
      ? async ({ signal }): Promise<{ refusal?: Fault }> => {
          await debounceTyping(signal);
          const form = { [question.field]: text, ...question.more };
          const reply = await requestPostQuery(question.path, { form });
          if (object(reply.body)) throw new RequestError(undefined, reply.status);
          return { refusal: availabilityFault(reply, question.otherwise) };
        }
      : skipToken,
  });
};
