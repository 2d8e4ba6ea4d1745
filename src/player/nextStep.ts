import type { Reply } from "~/core/api/client";
import { statusTooManyRequests } from "~/core/api/errors";
import { readAnswer } from "~/core/records/answer";
import { flag, text } from "~/core/records/read";

export type PinMode = "setup-pin" | "validate-pin";

export type NextStep = (
  | { kind: "loggedIn" }
  | { kind: "pin"; mode: PinMode }
  | { kind: "code" }
  | { kind: "refused"; message: string }
) & {
  /** Whether the site requires a new password. `undefined` if this response doesn't contain it. */
  passwordChange?: boolean;
};

const afterRegistration = ["/", "/setup-pin", "/validate-pin"];

/**
 * Reads the next step from the response to a login, PIN, code, social login or registration. `reply` is `undefined` if
 * there was no response.
 */
export const readNextStep = (reply: Reply | undefined, registered = false): NextStep => {
  const { accepted, errors, action, data, all, ...answer } = readAnswer(reply?.body);
  if (!accepted) {
    // Some frameworks send the reason in "errors", and only a general text in the message.
    const message = errors[0] ?? answer.message;
    if (message && message !== "Unable to Login.Contact Administrator..") return { kind: "refused", message };
    return {
      kind: "refused",
      message: reply?.status === statusTooManyRequests ? "tooManyRequests" : "LoginError",
    };
  }
  const passwordChange = flag(data.forceResetPassword);
  if (action === "validate-2fa") return { kind: "code", passwordChange };
  const pin = action === "setup-pin" || action === "validate-pin";
  if (pin && (!registered || afterRegistration.includes(text(all.redirectUrl) ?? "")))
    return { kind: "pin", mode: action, passwordChange };
  return { kind: "loggedIn", passwordChange };
};
