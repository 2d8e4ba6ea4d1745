import { formatAmount } from "~/core/amounts";

/**
 * What stands in a field. Only the whole `amount` counts; `cents` are shown while the player types, for "50.00" may be
 * on its way to 50,000. `keys` is what he typed where the field shows something else: "1.234" shows as "1,234", and may
 * be on its way to "1.2345".
 */
export type TypedAmount = { amount?: number; cents?: string; keys?: string };

export const writeAmount = ({ amount, cents }: TypedAmount) =>
  (amount === undefined ? "" : formatAmount(amount)) + (cents === undefined ? "" : `.${cents}`);

/** The text without the commas between groups. Digits may come in full width. */
export const withoutGroups = (text: string) => text.normalize("NFKC").replace(/[^\d.]/g, "");

/**
 * Makes a point of a comma that was typed as one: with at most two digits behind it or, if it is the first, with four
 * or more. A comma that `stood` there before parts a group.
 */
export const withPoint = (text: string, stood: string) =>
  text.replace(/[,，](?=\p{Nd}{0,2}$)|(?<![,，].*)[,，](?=\p{Nd}{4,}$)/u, (comma, place: number) =>
    stood.startsWith(text.slice(0, place + 1)) ? comma : ".",
  );

/**
 * How the `text` is to be read after a change at the end of what `stood` there. "1.234" was taken for 1,234: a 5 behind
 * it tells that these were decimals. A 0 behind "12.500" makes 125,000 of it.
 */
export const goOnTyping = (text: string, stood: string, keys = stood): { keys: string; text: string } => {
  const more = text.startsWith(stood);
  if (!more && !stood.startsWith(text)) return { keys: text, text };
  const typed = more ? keys + text.slice(stood.length) : keys.slice(0, text.length - stood.length);
  if (/\.\d{3,}[1-9]\d*$/.test(typed)) return { keys: typed, text: typed };
  return { keys: more ? typed : text, text };
};

/** Three digits behind a point are a group of thousands, unless a 0 stands before it. Fewer or more are decimals. */
export const splitAmount = (text: string): { digits: string; cents?: string } => {
  const [, whole = "", rest] = /^([1-9]\d*(?:\.\d{3}(?!\d))*|\d*)(.*)$/.exec(text) ?? [];
  const digits = whole.replaceAll(".", "");
  return rest ? { digits: digits || "0", cents: rest.replaceAll(".", "") } : { digits };
};
