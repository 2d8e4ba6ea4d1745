import { commonViewData } from "./siteState";

/** Larger numbers lose precision. */
const maxAmount = Number.MAX_SAFE_INTEGER;

const amountPattern =
  /^\s*(-?)\s*(?:[^\d\s.,-]+\.?)?\s*(-?)\s*(\d[\d,]*(?:\.\d+)?(?:e-?\d+)?|\.\d+)\s*[^\d\s.,-]*\s*$/;

/**
 * Parses a number, or a string such as "1,234,567.89", with or without currency and sign. Also accepts "-2.8e-15",
 * because some back offices send such rounding errors instead of 0. Returns `undefined` for other values.
 */
export const parseAmount = (value: unknown): number | undefined => {
  if (typeof value === "number") return Math.abs(value) <= maxAmount ? value : undefined;
  if (typeof value !== "string") return undefined;
  const found = amountPattern.exec(value);
  if (!found) return undefined;
  const amount = Number((found[3] ?? "").replaceAll(",", ""));
  return parseAmount(found[1] || found[2] ? -amount : amount);
};

/**
 * Matches numbers with dots between the thousands, such as "100.000". They can't start with 0, because "0.001" is a
 * decimal number.
 */
const dotGroupedPattern = /^\D*[1-9]\d{0,2}(\.\d{3})+\D*$/;

/** Parses limits and fees. They are entered by hand, so "50000", "100.000", "2,500" and "10.5" all occur. */
export const parseLimit = (value: unknown): number | undefined =>
  parseAmount(typeof value === "string" && dotGroupedPattern.test(value) ? value.replaceAll(".", "") : value);

/** Adds commas without `Intl.NumberFormat`, which would delay the start by a tenth of a second on cheap phones. */
const groupThousands = (digits: string) => digits.replace(/\B(?=(\d{3})+(?!\d))/g, ",");

export const siteCurrency = () => commonViewData()?.settings.currencyCode ?? "";

/** "IDR 1,250,000.50" */
export const formatMoney = (amount: number, currency = siteCurrency()) => {
  const written = amount.toFixed(2);
  return `${currency} ${groupThousands(written === "-0.00" ? "0.00" : written)}`.trim();
};

/** "1,250,000": rounded, without currency. */
export const formatAmount = (amount: number) => groupThousands(amount.toFixed(0));
