import type { TextKey } from "~/core/texts/texts";

/** The first and the last day, both included. Days chosen in a date field start at midnight. */
export type DateRange = { start: Date; end: Date };

/** Uses calendar days, because a day may have 23 or 25 hours. */
export const daysBefore = (at: Date, days: number) => new Date(new Date(at).setDate(at.getDate() - days));

const rangeFromDaysAgo =
  (first: number, last = 0) =>
  (now: Date): DateRange => ({ start: daysBefore(now, first), end: daysBefore(now, last) });

export const dateRanges = {
  todayHint: rangeFromDaysAgo(0),
  yesterdayHint: rangeFromDaysAgo(1, 1),
  lastSevenHint: rangeFromDaysAgo(6),
  lastThirtyHint: rangeFromDaysAgo(30),
  thisMonthHint: (now) => ({ start: new Date(now.getFullYear(), now.getMonth(), 1), end: now }),
  lastMonthHint: (now) => ({
    start: new Date(now.getFullYear(), now.getMonth() - 1, 1),
    end: new Date(now.getFullYear(), now.getMonth(), 0),
  }),
} satisfies Partial<Record<TextKey, (now: Date) => DateRange>>;

/** Parses the values of two date fields. Returns `undefined` if one is missing or the last day is before the first. */
export const parseDateRange = (first: string, last: string): DateRange | undefined => {
  const [start, end] = [new Date(`${first}T00:00`), new Date(`${last}T00:00`)];
  return start <= end ? { start, end } : undefined;
};
