/*
 * Checks the date shortcuts and custom ranges against fixed moments, so no result depends on the
 * day the tests run. Both ends are compared as date and time, which shows whether a range keeps
 * the time of `now` or starts at midnight.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { formatDate, formatTime } from "~/core/dateTime";
import { dateRanges, parseDateRange } from "./dateRanges";

const dateTimeText = (at: Date) => `${formatDate(at)} ${formatTime(at)}`;

test.each([
  ["todayHint", "2025-03-10T15:00", "2025-03-10 15:00:00", "2025-03-10 15:00:00"],
  ["yesterdayHint", "2025-03-01T15:00", "2025-02-28 15:00:00", "2025-02-28 15:00:00"],
  ["lastSevenHint", "2025-03-10T15:00", "2025-03-04 15:00:00", "2025-03-10 15:00:00"],
  ["lastThirtyHint", "2025-03-31T15:00", "2025-03-01 15:00:00", "2025-03-31 15:00:00"],
  ["thisMonthHint", "2025-03-01T15:00", "2025-03-01 00:00:00", "2025-03-01 15:00:00"],
  ["lastMonthHint", "2025-01-31T15:00", "2024-12-01 00:00:00", "2024-12-31 00:00:00"],
  ["lastMonthHint", "2024-03-31T15:00", "2024-02-01 00:00:00", "2024-02-29 00:00:00"],
] as const)("the range %s, chosen at %s, is from %s to %s", (name, now, start, end) => {
  const range = dateRanges[name](new Date(now));
  expect([dateTimeText(range.start), dateTimeText(range.end)]).toEqual([start, end]);
});

// Subtracting 24 hours would fail here. In Berlin, 2025-03-30 has 23 hours, so 24 hours before
// 00:30 on the 31st is 23:30 on the 29th. 2025-10-26 has 25 hours, so 24 hours before 23:30 is
// 00:30 on the same day.
test.each([
  ["2025-03-31T00:30", "2025-03-30"],
  ["2025-10-26T23:30", "2025-10-25"],
])("the day before %s is %s, even if the clocks have changed", (now, yesterday) => {
  onTestFinished(() => void vi.unstubAllEnvs());
  vi.stubEnv("TZ", "Europe/Berlin");
  expect(formatDate(dateRanges.yesterdayHint(new Date(now)).start)).toBe(yesterday);
});

test("a custom range with the same first and last day is valid", () => {
  const range = parseDateRange("2025-02-03", "2025-02-03");
  expect(range && [dateTimeText(range.start), dateTimeText(range.end)]).toEqual([
    "2025-02-03 00:00:00",
    "2025-02-03 00:00:00",
  ]);
});

// An empty field produces an invalid date, and comparing with one is false.
test.each([
  ["2025-02-03", "2025-02-02"],
  ["", "2025-02-02"],
  ["2025-02-03", ""],
])("the custom range from %j to %j is invalid", (first, last) => {
  expect(parseDateRange(first, last)).toBeUndefined();
});
