import { formatMoney, parseAmount } from "~/core/amounts";

/** What never came is a dash, what can't be read stays as it was sent. Without a currency of its own: the site's. */
export const shownAmount = (sent: string | undefined, currency?: string): string => {
  const amount = parseAmount(sent);
  return amount === undefined ? (sent ?? "-") : formatMoney(amount, currency);
};

/** Goes by what is shown: less than half a cent is no loss. */
export const isLoss = (sent: string | undefined): boolean => Number(parseAmount(sent)?.toFixed(2) ?? 0) < 0;

/** `undefined` as soon as one of the sums can't be read. */
export const sumOf = (...sent: (string | undefined)[]): string | undefined => {
  const sum = sent.reduce<number>((all, one) => all + (parseAmount(one) ?? Number.NaN), 0);
  return Number.isNaN(sum) ? undefined : sum.toFixed(2);
};
