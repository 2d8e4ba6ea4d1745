/*
 * Checks how transaction amounts and times are shortened for display.
 */
import { expect, test } from "vitest";
import { formatCompactAmount, shortenTimestamp } from "./transactionTexts";

// Halves are rounded away from zero, so -1500 becomes -2K, and millions stay in thousands.
test.each([
  [0, "0"],
  [999, "999"],
  [-999, "-999"],
  [1000, "1K"],
  [1499, "1K"],
  [1500, "2K"],
  [-1500, "-2K"],
  [2_500_000, "2500K"],
])("the transaction amount %i is shown as %j", (amount, shown) => {
  expect(formatCompactAmount(amount)).toBe(shown);
});

// The offset is cut off and not converted: 13:45:10+07:00 stays 13:45:10.
test.each([
  ["2024-05-01T13:45:10.000000Z", "2024-05-01 13:45:10"],
  ["2024-05-01T13:45:10+07:00", "2024-05-01 13:45:10"],
  ["2024-05-01T13:45:10", "2024-05-01 13:45:10"],
  ["2024-05-01 13:45", "2024-05-01 13:45"],
  ["Today", "Today"],
])("the transaction time %j is shown as %j", (at, shown) => {
  expect(shortenTimestamp(at)).toBe(shown);
});
