/** What stands between two numbers, but never within one. A single letter amid the digits may have slipped in. */
const parting = /\p{L}.|.\p{L}|[^\s\p{N}-]\s|[,:/]/u;

/** Whether there are several numbers, as in "1. 0812555666": nobody could tell which is meant. */
const areSeveral = (text: string) => {
  const between = text.split(/\d+/).slice(1, -1);
  if (between.some((part) => parting.test(part))) return true;
  const lengths = (text.match(/\d+/g) ?? []).map((digits) => digits.length);
  const last = lengths.pop() ?? 0;
  const before = lengths.at(-1) ?? 0;
  // Eight digits are a whole number: nothing of its own follows.
  if (lengths.some((length) => length >= 8)) return true;
  // Shorter groups are parts of one number, and a "+" stands before a country's code.
  if (last < 8 || /^\D*\+/.test(text)) return false;
  // The digit of a list's entry, or an amount: "50k0812555666".
  if (lengths.includes(1) || /\d\p{L}\d/u.test(text)) return true;
  // Codes of countries and phone companies have two or four digits, or eight follow. A bank's has three, an amount more.
  return last > 8 && (before === 3 || before > 4);
};

/** What is typed sign by sign is one number, whatever slips in. */
export const digitsIn = (text: string, { data }: Partial<InputEvent>) =>
  data?.length !== 1 && areSeveral(text) ? "" : text.replace(/\D/g, "");
