import type { TextKey } from "~/core/texts/texts";

/** From the first day to the last, both included. A day that was picked as a whole is held as its midnight. */
export type DateRange = { start: Date; end: Date };

/** By the calendar: a day may last 23 hours or 25. */
export const daysBefore = (at: Date, days: number) => new Date(new Date(at).setDate(at.getDate() - days));

const daysAgo =
  (first: number, last = 0) =>
  (now: Date): DateRange => ({ start: daysBefore(now, first), end: daysBefore(now, last) });

/** What can be chosen with one tap. */
export const dateRanges = {
  todayHint: daysAgo(0),
  yesterdayHint: daysAgo(1, 1),
  lastSevenHint: daysAgo(6),
  lastThirtyHint: daysAgo(30),
  thisMonthHint: (now) => ({ start: new Date(now.getFullYear(), now.getMonth(), 1), end: now }),
  lastMonthHint: (now) => ({
    start: new Date(now.getFullYear(), now.getMonth() - 1, 1),
    end: new Date(now.getFullYear(), now.getMonth(), 0),
  }),
} satisfies Partial<Record<TextKey, (now: Date) => DateRange>>;

/** Two dates as a date field writes them. `undefined` when one is missing or the last lies before the first. */
export const pickedRange = (first: string, last: string): DateRange | undefined => {
  const [start, end] = [new Date(`${first}T00:00`), new Date(`${last}T00:00`)];
  return start <= end ? { start, end } : undefined;
};
