/** Like `formatAmount`, but without decimals for integers: "1,250,000", "1,250,000.50". */
export const formatShortAmount = (amount: number): string =>
  amount.toLocaleString("en-US", {
    minimumFractionDigits: Number.isInteger(amount) ? 0 : 2,
    maximumFractionDigits: 2,
  });
