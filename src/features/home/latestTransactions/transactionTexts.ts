import { siteCurrency } from "~/core/amounts";

/** Rounds amounts of 1000 or more to thousands: 1500 becomes "2K". */
export const formatCompactAmount = (amount: number): string => {
  const size = Math.abs(amount);
  return size > 999 ? `${amount < 0 ? "-" : ""}${Math.round(size / 1000)}K` : String(amount);
};

export const formatTransactionAmount = (amount: number): string =>
  `${siteCurrency()} ${formatCompactAmount(amount)}`.trim();

/**
 * Removes fractions of a second and the time zone: "2024-05-01T13:45:10.000000Z" becomes "2024-05-01 13:45:10". Other
 * formats stay unchanged.
 */
export const shortenTimestamp = (at: string): string => {
  const [, date, time] = /^([\d-]+)T([\d:]+)/.exec(at) ?? [];
  return date ? `${date} ${time}` : at;
};
