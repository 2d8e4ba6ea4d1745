import { list, object, type Raw, text, texts } from "./read";

/** The back office's short answer to something sent: done or not, and why. */
export type Answer = {
  accepted: boolean;
  message?: string;
  /** What it says of the single fields: {"email": ["…", "…"]} */
  errors: string[];
  action?: string;
  data: Raw;
  all: Raw;
};

/** All that is left of a crash where the site keeps the rest to itself. */
const bareCrash = "Server Error";

/** What a reply says to the player. The words of a crash are for those who mend it. */
export const wordsIn = (body: unknown): string | undefined => {
  const reply = object(body);
  return reply?.exception == null && reply?.message !== bareCrash ? text(reply?.message) : undefined;
};

const readErrors = (errors: unknown): string[] => {
  const alone = text(errors);
  return alone ? [alone] : list(errors).flatMap((error) => text(error) ?? texts(error));
};

export const readAnswer = (body: unknown): Answer => {
  const all = object(body) ?? {};
  const errors = readErrors(all.errors);
  return {
    accepted: (text(all.s) ?? text(all.status))?.toLowerCase() === "s",
    message: text(all.m) ?? text(all.msg) ?? wordsIn(all) ?? errors[0] ?? text(all.error),
    errors,
    action: text(all.action),
    data: object(all.data) ?? {},
    all,
  };
};
