import { type QueryKey, queryOptions, skipToken } from "@tanstack/react-query";
import { type ApiResponse, requestPostQuery } from "./api/client";
import { RequestError, statusTooManyRequests } from "./api/errors";
import type { ApiPath } from "./api/paths";
import type { ValidationError } from "./fieldRules";
import { type AccountKind, accountMethods } from "./records/accountProvider";
import { isHtml } from "./records/plainText";
import { object } from "./records/read";
import type { TextKey } from "./texts/texts";

/** Endpoint that checks whether a value may be used, for example whether a user name is still free. */
export type AvailabilityCheck = {
  path: ApiPath;
  field: string;
  extraFields?: Record<string, string>;
  /** Shown if the back office refuses the value without a message. */
  defaultMessage?: TextKey;
};

export const freeUserName: AvailabilityCheck = {
  path: "checkUserNameAvailability",
  field: "user_name",
  defaultMessage: "UserNameValidationError2",
};
export const freeEmail: AvailabilityCheck = { path: "checkExistingEmail", field: "email" };
export const freeMobileNumber: AvailabilityCheck = { path: "checkExistingMobile", field: "mobile_no" };
export const knownReferralCode: AvailabilityCheck = { path: "checkRefCodeAvailability", field: "ref_code" };
export const freeAccountNumber = (kind: AccountKind): AvailabilityCheck => ({
  path: "checkAccNo",
  field: "acc_no",
  extraFields: { method: accountMethods[kind] },
  defaultMessage: "AccountNumberValidationError3",
});

/**
 * Waits for a pause in typing, so that not every typed character sends a request. Rejects if `signal` has been aborted,
 * for example because the player has typed another character.
 */
export const debounceTyping = async (signal: AbortSignal) => {
  await new Promise((resolve) => setTimeout(resolve, 400));
  signal.throwIfAborted();
};

/**
 * Returns the error message of an availability check, or `undefined` if the value may be used. Server errors and
 * unreadable responses don't block the player, because the back office checks the value again when the form is sent.
 */
export const availabilityError = (
  { status, body }: ApiResponse,
  defaultMessage?: TextKey,
): ValidationError | undefined => {
  if (status >= 500 || status === statusTooManyRequests) return undefined;
  if (body === false || body === "false" || body === "") return defaultMessage;
  return typeof body === "string" && body !== "true" && !isHtml(body) ? { message: body } : undefined;
};

/** Checks whether a text may be used. Sends no request if `check` is `undefined`. */
export const availabilityQuery = (check: AvailabilityCheck | undefined, text: string) => {
  const queryKey: QueryKey = ["availability", check, text];
  return queryOptions({
    queryKey,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
    // No retries. If the registration request has aborted a check, a retry would run after the registration and report
    // the player's own new name as taken.
    retry: false,
    queryFn: check
      ? async ({ signal }): Promise<{ refusal?: ValidationError }> => {
          await debounceTyping(signal);
          const form = { [check.field]: text, ...check.extraFields };
          const response = await requestPostQuery(check.path, { form });
          if (object(response.body)) throw new RequestError(undefined, response.status);
          return { refusal: availabilityError(response, check.defaultMessage) };
        }
      : skipToken,
  });
};
