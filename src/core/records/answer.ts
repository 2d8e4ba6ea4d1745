import { flag, list, object, type Raw, text, texts } from "./read";

/** The back office's short answer to something sent: done or not, and why. */
export type Answer = {
  /** Absent when the reply itself says neither yes nor no. */
  accepted?: boolean;
  message?: string;
  /** What it says of the single fields: {"email": ["…", "…"]} */
  errors: string[];
  action?: string;
  data: Raw;
  all: Raw;
};

/** The whole message of a crash when the site hides its details. */
const bareCrash = "Server Error";

/** A site that is being worked on answers everything like a crash, but with words for the player. */
export const speaksOfMaintenance = (message: string | undefined) => /maintenance/i.test(message ?? "");

/** What a reply says to the player. The words of a crash are for those who mend it. */
export const wordsIn = (body: unknown): string | undefined => {
  const reply = object(body);
  const message = text(reply?.message);
  const isCrash = reply?.exception != null || message === bareCrash;
  return isCrash && !speaksOfMaintenance(message) ? undefined : message;
};

/** A bare number is a count or a code, not words for the player. */
const readErrors = (errors: unknown): string[] =>
  typeof errors === "string" ? texts([errors]) : list(errors).flatMap((error) => text(error) ?? texts(error));

const yes = ["s", "success", "true"];
const no = ["f", "fail", "failed", "error", "false"];

const readSign = (value: unknown): boolean | undefined => {
  const word = String(value).toLowerCase();
  if (yes.includes(word)) return true;
  return no.includes(word) ? false : undefined;
};

export const readAnswer = (body: unknown): Answer => {
  const all = object(body) ?? {};
  const errors = readErrors(all.errors);
  const reason = errors[0] ?? readErrors(all.error)[0];
  return {
    accepted: readSign(all.s) ?? readSign(all.status) ?? flag(all.success) ?? (reason ? false : undefined),
    message: text(all.m) ?? text(all.msg) ?? wordsIn(all) ?? reason,
    errors,
    action: text(all.action),
    data: object(all.data) ?? {},
    all,
  };
};
