import { formatAmount } from "~/core/amounts";

/** What stands in a field. Cents never count, but "50.00" may be on its way to 50,000. */
export type TypedAmount = { amount?: number; cents?: string };

export const writeAmount = ({ amount, cents }: TypedAmount) =>
  (amount === undefined ? "" : formatAmount(amount)) + (cents === undefined ? "" : `.${cents}`);

/** Without groups. Digits may come in full width. */
export const withoutGroups = (text: string) => text.normalize("NFKC").replace(/[^\d.]/g, "");

/** A comma in front of the last digits is meant as a point, unless it `stood` there to part a group. */
export const withPoint = (text: string, stood: string) =>
  text.replace(/[,，](?=\p{Nd}{0,2}$)/u, (comma, place: number) =>
    stood.startsWith(text.slice(0, place + 1)) ? comma : ".",
  );

/** Three digits behind a point are a group, but none follows a 0. */
export const splitAmount = (text: string): { digits: string; cents?: string } => {
  const [whole = "", ...parts] = text.split(".");
  const rest = parts.join("");
  if (parts.length === 0 || (rest.length > 2 && Number(whole) > 0)) return { digits: whole + rest };
  return { digits: whole || "0", cents: rest };
};
