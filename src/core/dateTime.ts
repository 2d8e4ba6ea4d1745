const two = (number: number) => String(number).padStart(2, "0");

/** "2025-03-01", by the phone's clock. */
export const dayText = (at: Date) => `${at.getFullYear()}-${two(at.getMonth() + 1)}-${two(at.getDate())}`;

/** "14:05:10", by the phone's clock. */
export const timeText = (at: Date) => `${two(at.getHours())}:${two(at.getMinutes())}:${two(at.getSeconds())}`;

const isMidnight = (at: Date) => at.getTime() === new Date(at).setHours(0, 0, 0, 0);

/**
 * "2024-03-08 02:11:22.123Z", as the back office takes it. Midnight stands for a whole day and goes out as noon: that
 * is the same day at a site some hours east or west.
 */
export const toRequestDateTime = (at: Date) =>
  new Date(isMidnight(at) ? new Date(at).setHours(12) : at).toISOString().replace("T", " ");

const momentText = (at: Date) => `${dayText(at)} | ${timeText(at)}`;

const writtenMoment = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d(?::\d\d(?:\.\d+)?)?) ?(Z|[+-]\d\d:?\d\d)?$/i;

/**
 * A moment of the back office by the phone's clock. One that names no zone is read in `zone`; if there is none either,
 * or if it can't be read, it shows as it was sent. What never came is a dash.
 */
export const formatDateTime = (sent = "-", zone = ""): string => {
  const [, day, time, ownZone = zone] = writtenMoment.exec(sent.trim()) ?? [];
  const at = new Date(`${day}T${time}${ownZone}`);
  return ownZone && !Number.isNaN(at.getTime()) ? momentText(at) : sent;
};
