/** The site's days are those of its own clock, wherever its players are. */
export const timeZone = "Asia/Jakarta";
const utcOffset = 7 * 60 * 60 * 1000;
const day = 24 * 60 * 60 * 1000;

/** "2025-03-01 14:05:10" */
export const utcTime = (at: number) => new Date(at).toISOString().slice(0, 19).replace("T", " ");
export const siteTime = (at: number) => utcTime(at + utcOffset);

/** "2025-03-01": days can be compared as they are. */
export const siteDay = (at: number) => siteTime(at).slice(0, 10);

/** Midnight, so many days before the day of this moment. */
export const startOfDay = (at: number, daysBefore = 0) =>
  Math.floor((at + utcOffset) / day - daysBefore) * day - utcOffset;
