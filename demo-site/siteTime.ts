/** Days begin and end in this time zone, wherever the players are. */
export const timeZone = "Asia/Jakarta";
const utcOffset = 7 * 60 * 60 * 1000;
const day = 24 * 60 * 60 * 1000;

/** Returns a string such as "2025-03-01 14:05:10". */
export const formatUtcTime = (time: number) => new Date(time).toISOString().slice(0, 19).replace("T", " ");
export const formatSiteTime = (time: number) => formatUtcTime(time + utcOffset);

/** Returns a string such as "2025-03-01". Such strings can be compared with each other. */
export const formatSiteDay = (time: number) => formatSiteTime(time).slice(0, 10);

/** Returns the timestamp of midnight in the site's time zone, `daysBefore` days earlier. */
export const getStartOfDay = (time: number, daysBefore = 0) =>
  Math.floor((time + utcOffset) / day - daysBefore) * day - utcOffset;
