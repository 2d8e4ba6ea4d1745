/** The rows in one of whose words the player finds what he typed. */
export const matching = <T>(rows: T[], typed: string, words: (row: T) => (string | undefined)[]): T[] => {
  const wanted = typed.trim().toLowerCase();
  if (!wanted) return rows;
  return rows.filter((row) => words(row).some((word) => word?.toLowerCase().includes(wanted)));
};
