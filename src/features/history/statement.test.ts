/*
 * Checks the plain functions behind the statement: request periods, default periods, reading of
 * responses, raw amounts and search fields. Nothing is rendered or requested. The only shared
 * state is the process's time zone, which one test changes and which is restored after each test.
 */
import { afterEach, expect, test } from "vitest";
import { dateRanges } from "~/controls/fields/dateRanges";
import { formatDateTime } from "~/core/dateTime";
import { formatRawAmount, isNegativeAmount, sumRawAmounts } from "~/money/formatRawAmount";
import { historyReader } from "./historyReader";
import { defaultRange, lineSearchFields, readStatement, toRequestPeriod } from "./statement";

const zone = process.env.TZ;
afterEach(() => {
  // Assigning undefined to an environment variable would store the string "undefined", so an unset
  // zone has to be deleted.
  if (zone === undefined) delete process.env.TZ;
  else process.env.TZ = zone;
});

/** Returns the date at the site, which is `hoursAhead` hours ahead of UTC. */
const dateAtSite = (sent: string, hoursAhead: number) =>
  new Date(Date.parse(sent.replace(" ", "T")) + hoursAhead * 3_600_000).toISOString().slice(0, 10);

test("requests a statement's period in UTC, with an extra day at the end for bets and at the start for transactions", () => {
  // The milliseconds differ from zero in start only, to show that they are kept. For bets just the
  // end moves, from 4 to 5 March; for transactions just the start moves, from 1 March to 28
  // February.
  const [start, end] = [new Date("2025-03-01T17:04:09.250Z"), new Date("2025-03-04T17:04:09.000Z")];
  expect(toRequestPeriod(1, { start, end })).toEqual({
    start_date: "2025-03-01 17:04:09.250Z",
    end_date: "2025-03-05 17:04:09.000Z",
  });
  expect(toRequestPeriod(2, { start, end })).toEqual({
    start_date: "2025-02-28 17:04:09.250Z",
    end_date: "2025-03-04 17:04:09.000Z",
  });
});

test.each(["Asia/Singapore", "Asia/Jakarta", "Asia/Kolkata"])(
  "the range \"last month\" covers the site's last month if the phone's time zone is %s",
  (phone) => {
    // Has to come before any date is built, because a date string without an offset is parsed in
    // the current zone.
    process.env.TZ = phone;
    const range = dateRanges.lastMonthHint(new Date("2025-03-10T15:00"));
    // Both periods cover 1 to 28 February at the site: bets run from 1 February to an excluded 1
    // March, transactions from an excluded 31 January to 28 February.
    const [ofBets, ofMoney] = [toRequestPeriod(1, range), toRequestPeriod(2, range)];
    // The back office excludes the end date for bets, and the start date for transactions.
    expect([dateAtSite(ofBets.start_date, 7), dateAtSite(ofBets.end_date, 7)]).toEqual([
      "2025-02-01",
      "2025-03-01",
    ]);
    expect([dateAtSite(ofMoney.start_date, 7), dateAtSite(ofMoney.end_date, 7)]).toEqual([
      "2025-01-31",
      "2025-02-28",
    ]);
  },
);

// Noon itself already counts as today, and the morning rule doesn't apply to transactions.
test.each([
  ["bets", "11:59", 9, 1],
  ["bets", "12:00", 10, 1],
  ["transactions", "11:59", 10, 2],
] as const)("the default period for %s on 10 March at %s is %i March", (_, time, day, type) => {
  const { start, end } = defaultRange(type, new Date(`2025-03-10T${time}`));
  expect([start.getDate(), end.getDate()]).toEqual([day, day]);
});

test("reads a statement's totals from numbers or strings, and its valid rows from an object", () => {
  // The numeric amount becomes the string "12.5" and the null remark becomes undefined. The entry
  // "?" is no object, so it is dropped.
  const row = { status: 2, amount: 12.5, admin_remark: null };
  expect(
    readStatement(2, { total_credit: 150, total_debit: "1,150.50", transactions: { a: row, b: "?" } }),
  ).toEqual({
    type: 2,
    credit: "150",
    debit: "1,150.50",
    rows: [expect.objectContaining({ amount: "12.5", remark: undefined, id: undefined })],
  });
  // toEqual ignores undefined properties, so the missing totals needn't be listed, but rows must
  // be an empty array.
  expect(readStatement(1, {})).toEqual({ type: 1, rows: [] });
});

test("ignores the data of a history response with a message, because the message is an error", () => {
  // This reader ignores its input, so the result depends only on historyReader. A null message is
  // no error, and an array is read as an empty object.
  const read = historyReader(() => "data");
  expect(read({}, { message: "Too long" })).toBeUndefined();
  expect(read({}, { message: null })).toBe("data");
  expect(read([], {})).toBe("data");
});

test("formats a missing raw amount as a dash", () => {
  expect(formatRawAmount(undefined, "")).toBe("-");
});

// A tiny negative remainder is shown as zero without a minus sign, and text that is no number is
// returned unchanged.
test.each([
  ["0", "0.00"],
  ["0.5", "0.50"],
  ["-1234.567", "-1,234.57"],
  ["-2.8421709430404e-14", "0.00"],
  ["soon", "soon"],
])("formats the raw amount %j as %j", (sent, shown) => {
  expect(formatRawAmount(sent, "")).toBe(shown);
});

test("sums raw amounts without rounding errors, and returns `undefined` if an amount is missing", () => {
  expect(sumRawAmounts("-330,033.00", "302530.25")).toBe("-27502.75");
  expect(sumRawAmounts("5", undefined)).toBeUndefined();
  // In floating point, 0.3 - 0.1 - 0.2 gives about -2.8e-17 instead of 0.
  expect(formatRawAmount(sumRawAmounts("0.3", "-0.1", "-0.2"), "")).toBe("0.00");
});

test("a raw amount below zero counts as negative, unless it is only a rounding error", () => {
  expect(["-0.01", "0", "-2.8e-15", undefined].map(isNegativeAmount)).toEqual([true, false, false, false]);
});

test("the search finds a report line by its dates and amounts, both raw and formatted", () => {
  const line = { start: "2025-03-01T00:00:00Z", turnover: "1234.5" };
  // arrayContaining ignores the order and any further fields, such as the undefined ones for
  // amounts that this line lacks.
  expect(lineSearchFields(line)).toEqual(
    expect.arrayContaining([line.start, formatDateTime(line.start), "1234.5", formatRawAmount("1234.5")]),
  );
});
