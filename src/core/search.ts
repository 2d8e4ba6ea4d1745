/**
 * As words are compared in a search: "long vuong" finds "Long Vương". Only the accents of Latin letters go: a Thai vowel
 * is a mark, too, and "đ" is a letter of its own.
 */
export const searchable = (words: string): string =>
  words
    .trim()
    .toLowerCase()
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .replaceAll("đ", "d");

/** The rows that have what the player typed in one of their words. */
export const filterBySearch = <T>(
  rows: T[],
  typed: string,
  words: (row: T) => (string | undefined)[],
): T[] => {
  const wanted = searchable(typed);
  if (!wanted) return rows;
  return rows.filter((row) => words(row).some((word) => word && searchable(word).includes(wanted)));
};
