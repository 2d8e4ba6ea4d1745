/** Money that players brought or took, newest first. */
export type Movement = {
  id: string;
  kind: "deposit" | "withdrawal";
  holder: string;
  amount: number;
  at: number;
};

const minute = 60_000;

/** Other players were here before the server started. */
const earlier: [Movement["kind"], holder: string, amount: number, minutesAgo: number][] = [
  ["deposit", "budi", 250_000, 4],
  ["withdrawal", "siti", 1_500_000, 6],
  ["deposit", "wijaya", 50_000.75, 9],
  ["deposit", "maria", 2_500_000, 14],
  ["withdrawal", "agung", 750_000, 17],
  ["withdrawal", "christopherus", 12_000_000, 25],
  ["deposit", "nguyen", 100_000, 31],
  ["withdrawal", "dewi", 300_000, 38],
  ["deposit", "somchai", 999, 44],
  ["withdrawal", "lim", 85_000.5, 52],
  ["deposit", "putri", 425_000, 63],
  ["withdrawal", "hartono", 5_000_000, 71],
];

export const movementsAtStart = (): Movement[] =>
  earlier.map(([kind, holder, amount, minutesAgo], index) => ({
    id: `m${String(earlier.length - index).padStart(6, "0")}`,
    kind,
    holder,
    amount,
    at: Date.now() - minutesAgo * minute,
  }));
