import { localised, t } from "../texts/texts";

/** HTTP status of a site that no longer exists. Callers show no message, because a full-screen notice appears. */
export const statusGone = 410;

/** A rate limiter has rejected the request, so the request had no effect. */
export const statusTooManyRequests = 429;

/** Some back offices return 201 (Created) or 204 (No Content) instead of 200. */
export const isSuccessStatus = (status: number) => status >= 200 && status < 300;

/**
 * Whether the request was refused and had no effect. The response needn't be JSON, for example if a file is too large.
 */
export const isRefusal = (status: number) => status >= 400 && status < 500;

/**
 * Thrown, for example, if a response doesn't contain the requested data. `serverMessage` is the message for the player,
 * if there is one.
 */
export class RequestError extends Error {
  constructor(
    readonly serverMessage?: string,
    readonly status?: number,
  ) {
    super(serverMessage ?? "Failed to load data!");
  }
}

/** A read request got no response, or a write request couldn't be sent. */
export class NetworkError extends Error {}

/** A write request was sent, but got no readable response. It may or may not have taken effect. */
export class OutcomeUnknownError extends Error {
  /** `status` is the HTTP status of a response that wasn't JSON, or `undefined` if there was no response. */
  constructor(readonly status?: number) {
    super();
  }
}

/** The session has ended or changed since the request started. No message is shown. */
export class SessionChangedError extends Error {}

/** Returns the message for the player, or `undefined` if the session has changed. */
export const messageOf = (error: unknown): string | undefined => {
  if (error instanceof SessionChangedError) return undefined;
  if (error instanceof RequestError) return localised(error.message);
  if (error instanceof NetworkError || error instanceof OutcomeUnknownError)
    return t("Please check your network connectivity and try again");
  return t("Something went wrong!");
};
