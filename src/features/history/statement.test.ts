import { afterEach, expect, test } from "vitest";
import { dateRanges } from "~/controls/fields/dateRanges";
import { formatDateTime } from "~/core/dateTime";
import { isLoss, shownAmount, sumOf } from "~/money/shownAmount";
import { historyReply } from "./historyReply";
import { firstRange, lineWords, readStatement, statementPeriod } from "./statement";

const zone = process.env.TZ;
afterEach(() => {
  if (zone === undefined) delete process.env.TZ;
  else process.env.TZ = zone;
});

/** The day that a moment is at the site. */
const siteDay = (sent: string, hoursAhead: number) =>
  new Date(Date.parse(sent.replace(" ", "T")) + hoursAhead * 3_600_000).toISOString().slice(0, 10);

test("a period goes out in UTC, with a day more after bets and before money", () => {
  const [start, end] = [new Date("2025-03-01T17:04:09.250Z"), new Date("2025-03-04T17:04:09.000Z")];
  expect(statementPeriod(1, { start, end })).toEqual({
    start_date: "2025-03-01 17:04:09.250Z",
    end_date: "2025-03-05 17:04:09.000Z",
  });
  expect(statementPeriod(2, { start, end })).toEqual({
    start_date: "2025-02-28 17:04:09.250Z",
    end_date: "2025-03-04 17:04:09.000Z",
  });
});

test.each(["Asia/Singapore", "Asia/Jakarta", "Asia/Kolkata"])(
  "last month is that month at the site for a phone in %s",
  (phone) => {
    process.env.TZ = phone;
    const range = dateRanges.lastMonthHint(new Date("2025-03-10T15:00"));
    const [ofBets, ofMoney] = [statementPeriod(1, range), statementPeriod(2, range)];
    // Of bets the last day isn't counted, of money the first.
    expect([siteDay(ofBets.start_date, 7), siteDay(ofBets.end_date, 7)]).toEqual([
      "2025-02-01",
      "2025-03-01",
    ]);
    expect([siteDay(ofMoney.start_date, 7), siteDay(ofMoney.end_date, 7)]).toEqual([
      "2025-01-31",
      "2025-02-28",
    ]);
  },
);

test.each([
  [1, "11:59", 9],
  [1, "12:00", 10],
  [2, "11:59", 10],
] as const)("statement %i begins at %s with day %i", (type, time, day) => {
  const { start, end } = firstRange(type, new Date(`2025-03-10T${time}`));
  expect([start.getDate(), end.getDate()]).toEqual([day, day]);
});

test("totals come as numbers or texts, rows as a list or by key", () => {
  const row = { status: 2, amount: 12.5, admin_remark: null };
  expect(
    readStatement(2, { total_credit: 150, total_debit: "1,150.50", transactions: { a: row, b: "?" } }),
  ).toEqual({
    type: 2,
    credit: "150",
    debit: "1,150.50",
    rows: [expect.objectContaining({ amount: "12.5", remark: undefined, id: undefined })],
  });
  expect(readStatement(1, {})).toEqual({ type: 1, rows: [] });
});

test("a reply with a message holds nothing else", () => {
  const read = historyReply(() => "data");
  expect(read({}, { message: "Too long" })).toBeUndefined();
  expect(read({}, { message: null })).toBe("data");
  expect(read([], {})).toBe("data");
});

test.each([
  [undefined, "-"],
  ["0", "0.00"],
  ["0.5", "0.50"],
  ["-1234.567", "-1,234.57"],
  ["-2.8421709430404e-14", "0.00"],
  ["soon", "soon"],
])("%s is shown as %s", (sent, shown) => {
  expect(shownAmount(sent, "")).toBe(shown);
});

test("there is no sum of what never came", () => {
  expect(sumOf("-330,033.00", "302530.25")).toBe("-27502.75");
  expect(sumOf("5", undefined)).toBeUndefined();
  expect(shownAmount(sumOf("0.3", "-0.1", "-0.2"), "")).toBe("0.00");
  expect(["-0.01", "0", "-2.8e-15", undefined].map(isLoss)).toEqual([true, false, false, false]);
});

test("a line is found by its dates and amounts as sent and as shown", () => {
  const line = { start: "2025-03-01T00:00:00Z", turnover: "1234.5" };
  expect(lineWords(line)).toEqual(
    expect.arrayContaining([line.start, formatDateTime(line.start), "1234.5", shownAmount("1234.5")]),
  );
});
