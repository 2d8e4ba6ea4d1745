/** Like `amountText`, but without decimals for whole amounts: "1,250,000", "1,250,000.50". */
export const shortAmountText = (amount: number): string =>
  amount.toLocaleString("en-US", {
    minimumFractionDigits: Number.isInteger(amount) ? 0 : 2,
    maximumFractionDigits: 2,
  });
