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

/** A crash in the words of frameworks, databases and servers that stand before the site. */
const crash =
  /internal.server.error|^server error\P{L}*$|SQLSTATE|cURL error|undefined (variable|index|array key)/iu;
const isCrash = (words: string) => crash.test(words);

/** A site that is being worked on answers everything like a crash, but with words for the player. */
export const speaksOfMaintenance = (message: string | undefined) => /maintenance/i.test(message ?? "");

/** What is said in a text, in a list or field by field. */
const readErrors = (errors: unknown): string[] =>
  typeof errors === "string" ? texts([errors]) : list(errors).flatMap((error) => text(error) ?? texts(error));

/** The first words for the player. A bare number is a count or a code, and a crash is for those who mend it. */
const firstWords = (...said: unknown[]) =>
  said.flatMap(readErrors).find((words) => /\D/.test(words) && !isCrash(words));

/** Reasons in a list, or field by field. A record of texts may tell of what was done, and isn't one. */
const listed = (said: unknown) => (Array.isArray(said) ? said : list(said).filter(Array.isArray));

/** What a reply's message says to the player. */
export const wordsIn = (body: unknown): string | undefined => {
  const reply = object(body);
  const message = firstWords(text(reply?.message));
  return reply?.exception != null && !speaksOfMaintenance(message) ? undefined : message;
};

export const tellsOfCrash = ({ exception, m, msg, message, errors, error }: Raw) =>
  exception != null || [m, msg, message, errors, error].flatMap(readErrors).some(isCrash);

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
    message: firstWords(
      text(all.m),
      listed(all.m),
      text(all.msg),
      wordsIn(all),
      listed(all.message),
      errors,
      all.error,
    ),
    errors,
    action: text(all.action),
    data: object(all.data) ?? {},
    all,
  };
};
