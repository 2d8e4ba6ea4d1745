const twoDigits = (number: number) => String(number).padStart(2, "0");

/** "2025-03-01", in local time. */
export const formatDate = (at: Date) =>
  `${at.getFullYear()}-${twoDigits(at.getMonth() + 1)}-${twoDigits(at.getDate())}`;

/** "14:05:10", in local time. */
export const formatTime = (at: Date) =>
  `${twoDigits(at.getHours())}:${twoDigits(at.getMinutes())}:${twoDigits(at.getSeconds())}`;

const isMidnight = (at: Date) => at.getTime() === new Date(at).setHours(0, 0, 0, 0);

/**
 * "2024-03-08 02:11:22.123Z", in UTC, as the back office expects it. Midnight stands for a whole day. It is sent as
 * noon, because midnight may be on another date in UTC.
 */
export const toRequestDateTime = (at: Date) =>
  new Date(isMidnight(at) ? new Date(at).setHours(12) : at).toISOString().replace("T", " ");

const formatLocal = (at: Date) => `${formatDate(at)} | ${formatTime(at)}`;

const dateTimePattern = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d(?::\d\d(?:\.\d+)?)?) ?(Z|[+-]\d\d:?\d\d)?$/i;

/**
 * Formats a timestamp of the back office in local time. `zone` is used if the timestamp contains no time zone. Returns
 * the timestamp unchanged if its time zone is unknown or it can't be parsed, and "-" if it is missing.
 */
export const formatDateTime = (sent = "-", zone = ""): string => {
  const [, day, time, ownZone = zone] = dateTimePattern.exec(sent.trim()) ?? [];
  const at = new Date(`${day}T${time}${ownZone}`);
  return ownZone && !Number.isNaN(at.getTime()) ? formatLocal(at) : sent;
};
