/**
 * Converts to lower case and removes Latin accents, so that "long vuong" finds "Long Vương". Thai vowel marks stay,
 * because they are part of the word. "đ" is replaced separately, because it isn't a "d" with an accent in Unicode.
 */
export const normaliseForSearch = (text: string): string =>
  text
    .trim()
    .toLowerCase()
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .replaceAll("đ", "d");

/** Returns the rows in which at least one field contains the search text. */
export const filterBySearch = <T>(
  rows: T[],
  typed: string,
  fieldsOf: (row: T) => (string | undefined)[],
): T[] => {
  const searchText = normaliseForSearch(typed);
  if (!searchText) return rows;
  return rows.filter((row) =>
    fieldsOf(row).some((word) => word && normaliseForSearch(word).includes(searchText)),
  );
};
