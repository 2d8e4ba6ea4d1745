import { localised, t } from "../texts/texts";

/** The status of a site that has gone. A notice over everything tells it, and nothing else is said. */
export const statusGone = 410;

/** A limiter before the site has turned the request away. */
export const statusTooManyRequests = 429;

/** Frameworks answer 201 for what is new, and 204 where nothing is left to say. */
export const isSuccessStatus = (status: number) => status >= 200 && status < 300;

/** Such a status means that nothing was done, even when its page is no JSON, as for a receipt that is too large. */
export const isRefusal = (status: number) => status >= 400 && status < 500;

/** The back office answered, but not with what was asked for. `words`: why, if it has said so. */
export class RequestError extends Error {
  constructor(
    readonly words?: string,
    readonly status?: number,
  ) {
    super(words ?? "Failed to load data!");
  }
}

/** Nothing was changed: a question got no answer. */
export class NetworkError extends Error {}

/** Something was sent and no readable answer came: it may have happened or not. */
export class OutcomeUnknownError extends Error {
  /** `status` is that of the web page that came in place of an answer. */
  constructor(readonly status?: number) {
    super();
  }
}

/** The answer belongs to a session that is over. Nobody needs to hear of it. */
export class SessionChangedError extends Error {}

/** What to tell the player; nothing when he knows already. */
export const messageOf = (error: unknown): string | undefined => {
  if (error instanceof SessionChangedError) return undefined;
  if (error instanceof RequestError) return localised(error.message);
  if (error instanceof NetworkError || error instanceof OutcomeUnknownError)
    return t("Please check your network connectivity and try again");
  return t("Something went wrong!");
};
