/**
 * Matches text that can't be part of a number, such as a word or a slash. A single letter doesn't match, because it may
 * be a typo.
 */
const separator = /\p{L}.|.\p{L}|[^\s\p{N}-]\s|[,:/]/u;

/** Whether the text contains several numbers, as in "1. 0812555666". It is then unclear which one is meant. */
const hasSeveralNumbers = (text: string) => {
  const between = text.split(/\d+/).slice(1, -1);
  if (between.some((part) => separator.test(part))) return true;
  const lengths = (text.match(/\d+/g) ?? []).map((digits) => digits.length);
  const last = lengths.pop() ?? 0;
  const before = lengths.at(-1) ?? 0;
  // Eight digits are a complete number, so the digits after them belong to another one.
  if (lengths.some((length) => length >= 8)) return true;
  // If the last group has fewer than eight digits, all groups belong to one number. After a "+", the first group is a
  // country code.
  if (last < 8 || /^\D*\+/.test(text)) return false;
  // A single digit is the number of a list entry, as in "1.0812555666". In "50k0812555666", the first number is an
  // amount.
  if (lengths.includes(1) || /\d\p{L}\d/u.test(text)) return true;
  // A group of three digits is a bank code, and a group of five or more is an amount. Country and operator codes have
  // two or four digits, or three if eight digits follow.
  return last > 8 && (before === 3 || before > 4);
};

/** Returns the digits, or "" if there are several numbers. Text typed character by character counts as one number. */
export const extractDigits = (text: string, { data }: Partial<InputEvent>) =>
  data?.length !== 1 && hasSeveralNumbers(text) ? "" : text.replace(/\D/g, "");
