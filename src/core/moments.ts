const two = (number: number) => String(number).padStart(2, "0");

/** "2025-03-01", by the phone's clock. */
export const dayText = (at: Date) => `${at.getFullYear()}-${two(at.getMonth() + 1)}-${two(at.getDate())}`;

/** "14:05:10", by the phone's clock. */
export const timeText = (at: Date) => `${two(at.getHours())}:${two(at.getMinutes())}:${two(at.getSeconds())}`;
