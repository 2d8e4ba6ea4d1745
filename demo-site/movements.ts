import type { Wallet } from "./accounts.ts";

/**
 * The one ledger: money that came from outside, went out, or moved between a player's wallets. Newest first.
 * What comes in has only `to`, what goes out only `from`.
 */
export type Movement = {
  /** Players see it as the number of the transaction. */
  id: number;
  /** Absent for players from before this server started. */
  playerId?: string;
  holder: string;
  from?: Wallet;
  to?: Wallet;
  amount: number;
  /** Bank, e-wallet or gateway that it went through. */
  method: string;
  status: "waiting" | "confirmed" | "rejected";
  /** Why it was rejected. */
  reason?: string;
  remark?: string;
  /** Title of the promotion that a deposit starts. */
  promotion?: string;
  /** Leads to the page on which the player still has to pay. */
  paymentLink?: string;
  at: number;
  decidedAt?: number;
};

export const kindOf = ({ from, to }: Movement) => (from && to ? "transfer" : from ? "withdrawal" : "deposit");

const minute = 60_000;

/** Other players were here before the server started. */
const earlier: ["deposit" | "withdrawal", holder: string, amount: number, minutesAgo: number][] = [
  ["deposit", "budi", 250_000, 4],
  ["withdrawal", "siti", 650_000, 6],
  ["deposit", "wijaya", 50_000.75, 9],
  ["deposit", "maria", 500_000, 14],
  ["withdrawal", "agung", 750_000, 17],
  ["withdrawal", "christopherus", 925_000, 25],
  ["deposit", "nguyen", 100_000, 31],
  ["withdrawal", "dewi", 300_000, 38],
  ["deposit", "somchai", 75_000, 44],
  ["withdrawal", "lim", 85_000.5, 52],
  ["deposit", "putri", 425_000, 63],
  ["withdrawal", "hartono", 480_000, 71],
];

const firstId = 100_001;

export const movementsAtStart = (): Movement[] =>
  earlier.map(([kind, holder, amount, minutesAgo], index) => ({
    id: firstId + earlier.length - 1 - index,
    holder,
    [kind === "deposit" ? "to" : "from"]: "main",
    amount,
    method: "Ocean Bank",
    status: "confirmed",
    at: Date.now() - minutesAgo * minute,
  }));
