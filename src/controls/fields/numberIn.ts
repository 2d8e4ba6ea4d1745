/** Digits, with or without groups (of two in India), then decimals: three of them would be one more group. */
const numbers = /((?:[1-9]\d{0,2}([., ])(?:\d{2,3}\2)*\d{3}|\d+)(?!\d))(?:[.,](?!\d{3}(?!\d))\d+)?/g;

/** "250k" doesn't mean 250: such a text holds no number that can be taken over. */
const shortened = /\d\s?(?:(?:k|rb|ribu|jt|juta|tr|triệu|nghìn|ngàn)(?!\p{L})|[千万]|พัน|หมื่น|แสน|ล้าน)/iu;

/**
 * The whole digits of the one number in a text: those of "Rp 1.250.000,50" are 1250000. `undefined` when there is another
 * one, a date perhaps: nobody could tell which is meant.
 */
export const numberIn = (text: string): string | undefined => {
  // "NFKC" turns full-width digits and hard blanks into ordinary ones. ".50" is half a unit, and needs its 0.
  const plain = text.normalize("NFKC").replace(/(?<![\p{L}\p{N}.,])(?=[.,]\d)/u, "0");
  const [found, ...others] = plain.matchAll(numbers);
  return others.length > 0 || shortened.test(plain) ? undefined : found?.[1]?.replace(/\D/g, "");
};
