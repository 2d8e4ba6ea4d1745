import { formatAmount } from "~/core/amounts";

/**
 * Content of an amount field. `amount` is its value, an integer. `cents` aren't part of the value, but stay visible,
 * because the player may still be typing: "50.00" may become "50.000", which means 50,000. `keys` is the text as typed.
 * The field may display it differently: "1.234" is displayed as "1,234", but may still become "1.2345".
 */
export type TypedAmount = { amount?: number; cents?: string; keys?: string };

export const formatTypedAmount = ({ amount, cents }: TypedAmount) =>
  (amount === undefined ? "" : formatAmount(amount)) + (cents === undefined ? "" : `.${cents}`);

/** Removes everything but digits and points, and converts full-width digits to normal ones. */
export const keepDigitsAndPoints = (text: string) => text.normalize("NFKC").replace(/[^\d.]/g, "");

/**
 * Converts a typed decimal comma to a point. A comma is decimal if at most two digits follow, or if it is the first one
 * and at least four digits follow. Commas that were already in `previousText` separate groups.
 */
export const convertDecimalComma = (text: string, previousText: string) =>
  text.replace(/[,，](?=\p{Nd}{0,2}$)|(?<![,，].*)[,，](?=\p{Nd}{4,}$)/u, (comma, index: number) =>
    previousText.startsWith(text.slice(0, index + 1)) ? comma : ".",
  );

/**
 * Interprets `text`, an edited version of `previousText`. Another digit can change the meaning of a point: "1.234"
 * means 1,234, but "1.2345" has four decimals, and "12.5000" means 125,000.
 */
export const interpretTyping = (
  text: string,
  previousText: string,
  keys = previousText,
): { keys: string; text: string } => {
  const isAppended = text.startsWith(previousText);
  if (!isAppended && !previousText.startsWith(text)) return { keys: text, text };
  const typed = isAppended
    ? keys + text.slice(previousText.length)
    : keys.slice(0, text.length - previousText.length);
  if (/\.\d{3,}[1-9]\d*$/.test(typed)) return { keys: typed, text: typed };
  return { keys: isAppended ? typed : text, text };
};

/** Three digits after a point are a group of thousands, unless the number starts with 0. Fewer or more are decimals. */
export const splitAmount = (text: string): { digits: string; cents?: string } => {
  const [, whole = "", rest] = /^([1-9]\d*(?:\.\d{3}(?!\d))*|\d*)(.*)$/.exec(text) ?? [];
  const digits = whole.replaceAll(".", "");
  return rest ? { digits: digits || "0", cents: rest.replaceAll(".", "") } : { digits };
};
