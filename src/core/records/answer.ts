import { list, object, type Raw, text, texts } from "./read";

/** The back office's short answer to something sent: done or not, and why. */
export type Answer = { accepted: boolean; message?: string; action?: string; data: Raw; all: Raw };

/** The first of the messages by field: {"email": ["…", "…"]} */
const firstError = (errors: unknown) =>
  list(errors).flatMap((error) => text(error) ?? texts(error))[0] ?? text(errors);

export const readAnswer = (body: unknown): Answer => {
  const all = object(body) ?? {};
  return {
    accepted: (text(all.s) ?? text(all.status)) === "s",
    message: text(all.m) ?? text(all.message) ?? firstError(all.errors) ?? text(all.error),
    action: text(all.action),
    data: object(all.data) ?? {},
    all,
  };
};
