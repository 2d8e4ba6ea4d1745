import { siteCurrency } from "~/core/amounts";

/** Rounds amounts from 1000 to thousands: 1500 is "2K". */
export const compactAmount = (amount: number): string => {
  const size = Math.abs(amount);
  return size > 999 ? `${amount < 0 ? "-" : ""}${Math.round(size / 1000)}K` : String(amount);
};

export const transactionAmount = (amount: number): string =>
  `${siteCurrency()} ${compactAmount(amount)}`.trim();

/**
 * Removes fractions of a second and the time zone: "2024-05-01T13:45:10.000000Z" is "2024-05-01 13:45:10". Other
 * formats stay unchanged.
 */
export const transactionTime = (at: string): string => {
  const [, date, time] = /^([\d-]+)T([\d:]+)/.exec(at) ?? [];
  return date ? `${date} ${time}` : at;
};
