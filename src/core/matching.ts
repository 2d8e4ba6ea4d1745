/** The rows that have what the player typed in one of their words. */
export const matching = <T>(rows: T[], typed: string, words: (row: T) => (string | undefined)[]): T[] => {
  const wanted = typed.trim().toLowerCase();
  if (!wanted) return rows;
  return rows.filter((row) => words(row).some((word) => word?.toLowerCase().includes(wanted)));
};
