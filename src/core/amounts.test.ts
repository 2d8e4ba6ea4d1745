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
  ["999999999999999999999", undefined, undefined],
  ["", undefined, undefined],
  ["-", undefined, undefined],
  ["1.2.3", undefined, undefined],
])("amount %j is parsed as %s and formatted as %s", (written, amount, shown) => {
  expect(parseAmount(written)).toBe(amount);
  if (amount === undefined || !shown) return;
  expect(formatMoney(amount, "IDR")).toBe(shown);
  expect(parseAmount(shown)).toBe(amount);
});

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
  ["", undefined],
  ["no limit", undefined],
])("limit %j is parsed as %s", (written, limit) => {
  expect(parseLimit(written)).toBe(limit);
});

test.each([
  [1.1 - 0.3, "0.80"],
  [-0.004, "0.00"],
  [987_654_321_098.76, "987,654,321,098.76"],
])("amount %d is shown as %s", (amount, shown) => {
  expect(formatMoney(amount, "")).toBe(shown);
});
