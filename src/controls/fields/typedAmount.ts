import { formatAmount } from "~/core/amounts";

/**
 * What stands in a field, and by which `keys`. Cents never count, but "50.00" may be on its way to 50,000, and "1,234" to
 * "1.2345".
 */
export type TypedAmount = { amount?: number; cents?: string; keys?: string };

export const writeAmount = ({ amount, cents }: TypedAmount) =>
  (amount === undefined ? "" : formatAmount(amount)) + (cents === undefined ? "" : `.${cents}`);

/** Without groups. Digits may come in full width. */
export const withoutGroups = (text: string) => text.normalize("NFKC").replace(/[^\d.]/g, "");

/**
 * A comma is meant as a point in front of the last digits, or the only one in front of many, unless it `stood` there to
 * part a group.
 */
export const withPoint = (text: string, stood: string) =>
  text.replace(/[,，](?=\p{Nd}{0,2}$)|(?<![,，].*)[,，](?=\p{Nd}{4,}$)/u, (comma, place: number) =>
    stood.startsWith(text.slice(0, place + 1)) ? comma : ".",
  );

/**
 * How the `text` is to be read after a change at the end of what `stood` there. Behind "1,234", typed as "1.234", a 5 tells
 * that these were decimals. A 0 makes more of "12,500".
 */
export const goOnTyping = (text: string, stood: string, keys = stood): { keys: string; text: string } => {
  const more = text.startsWith(stood);
  if (!more && !stood.startsWith(text)) return { keys: text, text };
  const typed = more ? keys + text.slice(stood.length) : keys.slice(0, text.length - stood.length);
  if (/\.\d{3,}[1-9]\d*$/.test(typed)) return { keys: typed, text: typed };
  return { keys: more ? typed : text, text };
};

/** Three digits behind a point are a group, but none follows a 0. More of them are decimals. */
export const splitAmount = (text: string): { digits: string; cents?: string } => {
  const [, whole = "", rest] = /^([1-9]\d*(?:\.\d{3}(?!\d))*|\d*)(.*)$/.exec(text) ?? [];
  const digits = whole.replaceAll(".", "");
  return rest ? { digits: digits || "0", cents: rest.replaceAll(".", "") } : { digits };
};
