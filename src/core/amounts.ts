import { siteCommon } from "./siteState";

/** Above this a number can't hold every single unit. */
const most = Number.MAX_SAFE_INTEGER;

const writtenAmount =
  /^\s*(-?)\s*(?:[^\d\s.,-]+\.?)?\s*(-?)\s*(\d[\d,]*(?:\.\d+)?(?:e-?\d+)?|\.\d+)\s*[^\d\s.,-]*\s*$/;

/**
 * Reads "1,234,567.89", with or without currency and sign, and "-2.8e-15", which sums of a site leave in place of 0.
 * What can't be read is absent, never 0.
 */
export const parseAmount = (value: unknown): number | undefined => {
  if (typeof value === "number") return Math.abs(value) <= most ? value : undefined;
  if (typeof value !== "string") return undefined;
  const found = writtenAmount.exec(value);
  if (!found) return undefined;
  const amount = Number((found[3] ?? "").replaceAll(",", ""));
  return parseAmount(found[1] || found[2] ? -amount : amount);
};

/** Thousands with points between them: never after a leading 0, so "0.001" is a thousandth. */
const pointedThousands = /^\D*[1-9]\d{0,2}(\.\d{3})+\D*$/;

/** Limits and fees are written by hand: "50000", "100.000", "2,500" and "10.5" all occur. */
export const parseLimit = (value: unknown): number | undefined =>
  parseAmount(typeof value === "string" && pointedThousands.test(value) ? value.replaceAll(".", "") : value);

/** By hand: the browser's own number formats cost a cheap phone a tenth of a second at the start. */
const grouped = (digits: string) => digits.replace(/\B(?=(\d{3})+(?!\d))/g, ",");

export const siteCurrency = () => siteCommon()?.settings.currencyCode ?? "";

/** "IDR 1,250,000.50" */
export const formatMoney = (amount: number, currency = siteCurrency()) => {
  const written = amount.toFixed(2);
  return `${currency} ${grouped(written === "-0.00" ? "0.00" : written)}`.trim();
};

/** Whole amounts without currency: "1,250,000" */
export const formatAmount = (amount: number) => grouped(amount.toFixed(0));
