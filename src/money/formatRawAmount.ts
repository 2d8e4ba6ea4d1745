import { formatMoney, parseAmount } from "~/core/amounts";

/** Formats an amount from the back office. Returns "-" if it is missing, and the raw string if it can't be parsed. */
export const formatRawAmount = (raw: string | undefined, currency?: string): string => {
  const amount = parseAmount(raw);
  return amount === undefined ? (raw ?? "-") : formatMoney(amount, currency);
};

/** Uses the rounded amount that the player sees, so -0.001 isn't negative. */
export const isNegativeAmount = (raw: string | undefined): boolean =>
  Number(parseAmount(raw)?.toFixed(2) ?? 0) < 0;

/** Returns the sum with two decimals, or `undefined` if an amount is missing or can't be parsed. */
export const sumRawAmounts = (...raw: (string | undefined)[]): string | undefined => {
  const sum = raw.reduce<number>((all, one) => all + (parseAmount(one) ?? Number.NaN), 0);
  return Number.isNaN(sum) ? undefined : sum.toFixed(2);
};
