/*
 * Checks the tab filter of promotions and, for the downline, the two period formats and the member
 * search. All of these are pure functions, so no server or page is needed.
 */
import { expect, it, test } from "vitest";
import { findMembers, formatDateTimeRange, formatDayRange } from "./downline";
import { promotionsInTab } from "./promotions";

test.each([
  ['with the filter type "Slot"', "All, Slots", "Slot"],
  ['with the filter types "Slots,Casino"', "All, Slots, Casino", "Slots,Casino"],
  ['with the unknown filter type "slot"', "All", "slot"],
  ["without filter types", "All", ""],
])("a promotion %s is listed in these tabs: %s", (_, expected, filterTypes) => {
  const tabs = ["All", "Special", "Sports", "Slots", "Casino", "Others"] as const;
  const found = tabs.filter((tab) => promotionsInTab(tab, [{ filterTypes }]).length);
  expect(found.join(", ")).toBe(expected);
});

it("downline: sends the default period as days, and a selected period as timestamps", () => {
  // Months count from zero in `Date`, so 2 is March.
  const range = { start: new Date(2024, 2, 8), end: new Date(2024, 2, 15, 14, 5) };
  expect(formatDayRange(range)).toBe("08/03/2024 - 15/03/2024");
  // Midnight on the phone may still be the previous day at the site, so noon is sent for a selected day.
  const noon = new Date(2024, 2, 8, 12).toISOString().replace("T", " ");
  // The end is one millisecond after the epoch rather than a midnight, so its time has to arrive
  // unchanged, while the start moves from midnight to noon.
  expect(formatDateTimeRange({ ...range, end: new Date(1) })).toBe(`${noon} - 1970-01-01 00:00:00.001Z`);
});

test.each([
  [" BUD ", "member 1", [1]],
  ["2", "members 1 and 2, by date or number", [1, 2]],
  ["1999", "no members, because first deposits aren't searched", []],
  ["", "members 1 and 2", [1, 2]],
])("downline: the search text %j finds %s", (typed, _, found) => {
  // "2" finds member 1 through the year in `joined` and member 2 through its number. Member 2 has
  // no dates, so the search must also cope with missing columns.
  const members = [
    { number: 1, userName: "budi", joined: "2024-03-08 14:05:00", firstDeposit: "1999-01-01 00:00:00" },
    { number: 2, userName: "siti" },
  ];
  expect(findMembers(members, typed).map(({ number }) => number)).toEqual(found);
});
