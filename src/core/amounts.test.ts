/*
 * Checks the amount functions with tables of written values. Valid amounts go from text to number
 * to formatted text and back to the same number, while invalid text gives `undefined`. Limits have
 * separate tables because a dot can separate thousands there.
 */
import { expect, test } from "vitest";
import { formatMoney, parseAmount, parseLimit } from "./amounts";

test.each([
  ["1,234,567.89", 1234567.89, "IDR 1,234,567.89"],
  ["IDR 1,500", 1500, "IDR 1,500.00"],
  ["-250", -250, "IDR -250.00"],
  ["IDR -0.50", -0.5, "IDR -0.50"],
  ["0.50", 0.5, "IDR 0.50"],
  [".50", 0.5, "IDR 0.50"],
  ["Rp. 1,500.00", 1500, "IDR 1,500.00"],
])("amount %j is parsed as %s and formatted as %j", (written, amount, shown) => {
  expect(parseAmount(written)).toBe(amount);
  expect(formatMoney(amount, "IDR")).toBe(shown);
  expect(parseAmount(shown)).toBe(amount);
});

test.each(["999999999999999999999", "", "-", "1.2.3"])("%j isn't a valid amount", (written) => {
  expect(parseAmount(written)).toBeUndefined();
});

// "100.000" loses its dots and becomes 100000. "1,000.000" also contains a comma, so it isn't
// dot-grouped and stays 1000.
test.each([
  ["1.000.000", 1_000_000],
  ["100.000", 100_000],
  ["Rp 100.000", 100_000],
  ["2,500", 2500],
  ["10.5", 10.5],
  ["10.50", 10.5],
  ["0.001", 0.001],
  ["1,000.000", 1000],
  [100.5, 100.5],
])("limit %j is parsed as %s", (written, limit) => {
  expect(parseLimit(written)).toBe(limit);
});

test.each(["", "no limit"])("%j isn't a valid limit", (written) => {
  expect(parseLimit(written)).toBeUndefined();
});

test.each([
  [1.1 - 0.3, "0.80"],
  [-0.004, "0.00"],
  [987_654_321_098.76, "987,654,321,098.76"],
])("amount %d is formatted as %j", (amount, shown) => {
  expect(formatMoney(amount, "")).toBe(shown);
});
