/**
 * Matches digits with or without groups (India also has groups of two), and optional decimals. Three digits after a
 * separator are a group, not decimals.
 */
const numberPattern = /((?:[1-9]\d{0,2}([., ])(?:\d{2,3}\2)*\d{3}|\d+)(?!\d))(?:[.,](?!\d{3}(?!\d))\d+)?/g;

/** Matches abbreviated amounts. "250k" doesn't mean 250, so such texts are rejected. */
const abbreviatedNumber =
  /\d\s?(?:(?:k|rb|ribu|jt|juta|tr|triệu|nghìn|ngàn)(?!\p{L})|[千万]|พัน|หมื่น|แสน|ล้าน)/iu;

/**
 * Returns the integer part of the only number in a text: "1250000" for "Rp 1.250.000,50". Returns `undefined` if the
 * amount is unclear, because the text contains several numbers, such as an amount and a date, or an abbreviation, as in
 * "250k".
 */
export const extractNumber = (text: string): string | undefined => {
  // NFKC converts full-width digits and non-breaking spaces. ".50" becomes "0.50", so that it isn't read as 50.
  const plain = text.normalize("NFKC").replace(/(?<![\p{L}\p{N}.,])(?=[.,]\d)/u, "0");
  const [found, ...others] = plain.matchAll(numberPattern);
  return others.length > 0 || abbreviatedNumber.test(plain) ? undefined : found?.[1]?.replace(/\D/g, "");
};
