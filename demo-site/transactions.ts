import type { Wallet } from "./accounts.ts";

/** A deposit (only has `to`), a withdrawal (only `from`) or a transfer between a player's wallets (both). */
export type Transaction = {
  /** Shown to players as the transaction number. */
  id: number;
  /** Missing for the players in `exampleTransactions`, because they have no account. */
  playerId?: string;
  holder: string;
  from?: Wallet;
  to?: Wallet;
  amount: number;
  /** Name of the bank, e-wallet or crypto network, or code of the payment gateway. "Game wallet" for transfers. */
  method: string;
  status: "pending" | "confirmed" | "rejected";
  /** Reason for the rejection. */
  reason?: string;
  remark?: string;
  /** Title of the promotion that a deposit starts. */
  promotion?: string;
  /** URL of the payment page. Only deposits through a payment gateway have it. */
  paymentUrl?: string;
  /** Bank or e-wallet that the player has chosen at the payment gateway, or "QRIS". */
  channel?: string;
  createdAt: number;
  settledAt?: number;
};

export const getTransactionKind = ({ from, to }: Transaction) =>
  from && to ? "transfer" : from ? "withdrawal" : "deposit";

const minute = 60_000;

/** Transactions of players who have no account. */
const exampleTransactions: ["deposit" | "withdrawal", holder: string, amount: number, minutesAgo: number][] =
  [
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

export const createExampleTransactions = (): Transaction[] =>
  exampleTransactions.map(([kind, holder, amount, minutesAgo], index) => ({
    id: firstId + exampleTransactions.length - 1 - index,
    holder,
    [kind === "deposit" ? "to" : "from"]: "main",
    amount,
    method: "Ocean Bank",
    status: "confirmed",
    createdAt: Date.now() - minutesAgo * minute,
  }));
