import { flag, list, object, type Raw, text, texts } from "./read";

/** Parsed response of the back office: success or failure, messages and data. */
export type ApiResult = {
  /** `undefined` if the response indicates neither success nor failure. */
  accepted?: boolean;
  message?: string;
  /**
   * Message to show after a refusal: the first validation error if there is one, because some frameworks then only send
   * a general text in "message".
   */
  reason?: string;
  /** Validation errors. The back office may send them by field: {"email": ["…", "…"]} */
  errors: string[];
  action?: string;
  data: Raw;
  all: Raw;
};

/** Error messages of frameworks, databases and proxies after a crash. */
const crashPattern =
  /internal.server.error|^server error\P{L}*$|SQLSTATE|cURL error|undefined (variable|index|array key)/iu;
const isCrash = (message: string) => crashPattern.test(message);

/**
 * Messages about maintenance are meant for the player, although the response contains an exception, as after a crash.
 */
export const mentionsMaintenance = (message: string | undefined) => /maintenance/i.test(message ?? "");

/** Reads messages from a string, a list or an object with messages by field. */
const readErrors = (errors: unknown): string[] =>
  typeof errors === "string" ? texts([errors]) : list(errors).flatMap((error) => text(error) ?? texts(error));

/** Returns the first message for the player. Skips plain numbers, which are counts or codes, and technical errors. */
const firstPlayerMessage = (...values: unknown[]) =>
  values.flatMap(readErrors).find((message) => /\D/.test(message) && !isCrash(message));

/**
 * Reads messages from a list, or from an object with a list for each field. Ignores an object with strings, because it
 * may describe a success.
 */
const readReasonList = (value: unknown) => (Array.isArray(value) ? value : list(value).filter(Array.isArray));

/** Returns the response's "message" if it is meant for the player. */
export const readResponseMessage = (body: unknown): string | undefined => {
  const response = object(body);
  const message = firstPlayerMessage(text(response?.message));
  return response?.exception != null && !mentionsMaintenance(message) ? undefined : message;
};

/** Returns the first validation error, or otherwise the response's "message", if they are meant for the player. */
export const readReason = (body: unknown): string | undefined =>
  firstPlayerMessage(object(body)?.errors, readResponseMessage(body));

export const hasCrashMessage = ({ exception, m, msg, message, errors, error }: Raw) =>
  exception != null || [m, msg, message, errors, error].flatMap(readErrors).some(isCrash);

const successValues = ["s", "success", "true"];
const failureValues = ["f", "fail", "failed", "error", "false"];

const readSuccess = (value: unknown): boolean | undefined => {
  const word = String(value).toLowerCase();
  if (successValues.includes(word)) return true;
  return failureValues.includes(word) ? false : undefined;
};

export const readResult = (body: unknown): ApiResult => {
  const all = object(body) ?? {};
  const errors = readErrors(all.errors);
  const error = errors[0] ?? readErrors(all.error)[0];
  const message = firstPlayerMessage(
    text(all.m),
    readReasonList(all.m),
    text(all.msg),
    readResponseMessage(all),
    readReasonList(all.message),
    errors,
    all.error,
  );
  return {
    accepted:
      readSuccess(all.s) ?? readSuccess(all.status) ?? flag(all.success) ?? (error ? false : undefined),
    message,
    reason: firstPlayerMessage(errors, message),
    errors,
    action: text(all.action),
    data: object(all.data) ?? {},
    all,
  };
};
