import { expect, onTestFinished, test, vi } from "vitest";
import { dayText, timeText } from "~/core/dateTime";
import { dateRanges, pickedRange } from "./dateRanges";

const written = (at: Date) => `${dayText(at)} ${timeText(at)}`;

test.each([
  ["todayHint", "2025-03-10T15:00", "2025-03-10 15:00:00", "2025-03-10 15:00:00"],
  ["yesterdayHint", "2025-03-01T15:00", "2025-02-28 15:00:00", "2025-02-28 15:00:00"],
  ["lastSevenHint", "2025-03-10T15:00", "2025-03-04 15:00:00", "2025-03-10 15:00:00"],
  ["lastThirtyHint", "2025-03-31T15:00", "2025-03-01 15:00:00", "2025-03-31 15:00:00"],
  ["thisMonthHint", "2025-03-01T15:00", "2025-03-01 00:00:00", "2025-03-01 15:00:00"],
  ["lastMonthHint", "2025-01-31T15:00", "2024-12-01 00:00:00", "2024-12-31 00:00:00"],
  ["lastMonthHint", "2024-03-31T15:00", "2024-02-01 00:00:00", "2024-02-29 00:00:00"],
] as const)("%s on %s", (name, now, start, end) => {
  const range = dateRanges[name](new Date(now));
  expect([written(range.start), written(range.end)]).toEqual([start, end]);
});

test.each([
  ["2025-03-31T00:30", "2025-03-30"],
  ["2025-10-26T23:30", "2025-10-25"],
])("yesterday is the day before %s, whatever the clocks did", (now, yesterday) => {
  onTestFinished(() => void vi.unstubAllEnvs());
  vi.stubEnv("TZ", "Europe/Berlin");
  expect(dayText(dateRanges.yesterdayHint(new Date(now)).start)).toBe(yesterday);
});

test.each([
  ["2025-02-03", "2025-02-03", true],
  ["2025-02-03", "2025-02-02", false],
  ["", "2025-02-02", false],
  ["2025-02-03", "", false],
])("from %s to %s can be picked: %s", (first, last, can) => {
  const range = pickedRange(first, last);
  expect(!!range).toBe(can);
  if (range)
    expect([written(range.start), written(range.end)]).toEqual([`${first} 00:00:00`, `${last} 00:00:00`]);
});
