import type { ApiResponse } from "~/core/api/client";
import { statusTooManyRequests } from "~/core/api/errors";
import { readResult } from "~/core/records/apiResult";
import { flag, text } from "~/core/records/read";

export type PinMode = "setup-pin" | "validate-pin";

export type NextStep = (
  | { kind: "loggedIn" }
  | { kind: "pin"; mode: PinMode }
  | { kind: "code" }
  | { kind: "refused"; message: string }
) & {
  /** Whether the site requires a new password. `undefined` if the response doesn't contain this information. */
  passwordChange?: boolean;
};

const pinUrlsAfterRegistration = ["/", "/setup-pin", "/validate-pin"];

/**
 * Reads the next step from the response to a login, PIN, code, social login or registration. `response` is `undefined` if
 * there was no response.
 */
export const readNextStep = (response: ApiResponse | undefined, registered = false): NextStep => {
  const { accepted, reason: message, action, data, all } = readResult(response?.body);
  if (!accepted) {
    if (message && message !== "Unable to Login.Contact Administrator..") return { kind: "refused", message };
    return {
      kind: "refused",
      message: response?.status === statusTooManyRequests ? "tooManyRequests" : "LoginError",
    };
  }
  const passwordChange = flag(data.forceResetPassword);
  if (action === "validate-2fa") return { kind: "code", passwordChange };
  const pin = action === "setup-pin" || action === "validate-pin";
  if (pin && (!registered || pinUrlsAfterRegistration.includes(text(all.redirectUrl) ?? "")))
    return { kind: "pin", mode: action, passwordChange };
  return { kind: "loggedIn", passwordChange };
};
