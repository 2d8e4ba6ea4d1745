import type { Reply } from "~/core/api/client";
import { statusTooManyRequests } from "~/core/api/errors";
import { readAnswer } from "~/core/records/answer";
import { flag, text } from "~/core/records/read";

export type PinMode = "setup-pin" | "validate-pin";

export type NextStep = (
  | { kind: "in" }
  | { kind: "pin"; mode: PinMode }
  | { kind: "code" }
  | { kind: "refused"; message: string }
) & {
  /** The site wants a new password; absent when this reply doesn't say. */
  passwordChange?: boolean;
};

const afterRegistration = ["/", "/setup-pin", "/validate-pin"];

/**
 * Where a reply leads that may let a player in: of the login, the PIN, the code, a sign-in elsewhere or the
 * registration. `reply` is undefined when none came.
 */
export const nextStep = (reply: Reply | undefined, registered = false): NextStep => {
  const { accepted, errors, action, data, all, ...answer } = readAnswer(reply?.body);
  if (!accepted) {
    // Frameworks say under "errors" what is wrong, and in the message only that something is.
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
  return { kind: "in", passwordChange };
};
