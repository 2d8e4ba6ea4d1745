/*
 * Checks that `remainingTimeText` forms months only above 30 days (65 days are 2 months 5 days)
 * and tells used-up time from unknown time.
 */
import { expect, test } from "vitest";
import { remainingTimeText } from "./remainingTime";

test.each([
  [{ days: 30, hours: 0 }, "30 days"],
  [{ days: 31 }, "1 month 1 day"],
  [{ years: 1, days: 65, hours: 3 }, "1 year 2 months 5 days 3 hours"],
  [{ years: 0, days: 0, hours: 0 }, "Expired"],
  [{ days: -2 }, "Expired"],
])("shows the remaining time %j as %j", (time, text) => {
  expect(remainingTimeText(time)).toBe(text);
});

test('shows "-" if the remaining time is unknown', () => {
  expect(remainingTimeText({})).toBe("-");
});
