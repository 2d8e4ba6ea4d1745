/*
 * Turns tables of examples into past transactions and bets for a player. The tables give ages in
 * days, and the two exported functions convert them to times relative to now, so the history is
 * equally old whenever it's created. Transactions keep the order of their table, newest first,
 * while bets are sorted with the oldest first.
 */
import type { Account } from "./accounts.ts";
import { type Bet, type BetDetails, createBet } from "./bets.ts";
import { getStartOfDay } from "./siteTime.ts";
import type { Transaction } from "./transactions.ts";

type Player = Pick<Account, "id" | "userName">;

const minute = 60_000;
const day = 24 * 60 * minute;

const deposit = { to: "main", method: "Ocean Bank" } as const;
const withdrawal = { from: "main", method: "Ocean Bank 1234567001" } as const;
const confirmed = { status: "confirmed" } as const;
const unpaid = { to: "main", status: "pending", isUnpaid: true } as const;

/**
 * `isUnpaid` is only a marker in the table: `createPastTransactions` removes it and adds a
 * `paymentUrl` instead.
 */
type PastTransaction = Pick<Transaction, "amount" | "method" | "status"> &
  Partial<Transaction> & { isUnpaid?: boolean };

/** Transactions of the player, newest first. */
const exampleTransactions: [daysAgo: number, PastTransaction][] = [
  [0.1, { ...unpaid, method: "quickpay", channel: "Summit Bank", amount: 150_000 }],
  [0.6, { ...unpaid, method: "qiangwei", channel: "Coral Bank", amount: 80_000.5 }],
  [0.9, { ...withdrawal, amount: 300_000, status: "pending" }],
  [1.2, { from: "main", to: "zud", method: "Game wallet", amount: 75_000, ...confirmed }],
  [3.4, { ...deposit, amount: 1_000_000, ...confirmed, remark: "Welcome bonus follows on Monday" }],
  [
    5.5,
    {
      ...withdrawal,
      amount: 2_500_000,
      status: "rejected",
      reason: "The account holder has another name than the player. Please register an account of your own.",
    },
  ],
  [9.1, { ...deposit, amount: 500_000.75, ...confirmed }],
  [12.3, { ...deposit, method: "Pocket", amount: 200_000, status: "rejected" }],
  [19.8, { ...withdrawal, amount: 450_000, ...confirmed }],
  [27.2, { ...deposit, amount: 750_000, ...confirmed }],
];

const firstId = 90_001;

export const createPastTransactions = (player: Player): Transaction[] =>
  exampleTransactions.map(([daysAgo, { isUnpaid, ...transaction }], index) => {
    // Counts down, because the newest transaction comes first but gets the highest ID: with ten
    // rows, the first has 90010 and the last 90001.
    const id = firstId + exampleTransactions.length - 1 - index;
    // An age of 0.1 days means 2.4 hours ago. Settlement follows ten minutes after this time, so a
    // row that isn't pending has to be older than that, or it would be settled in the future.
    const createdAt = Math.round(Date.now() - daysAgo * day);
    return {
      id,
      playerId: player.id,
      holder: player.userName,
      createdAt,
      ...(isUnpaid && { paymentUrl: `/site/pay/${id}` }),
      ...(transaction.status !== "pending" && { settledAt: createdAt + 10 * minute }),
      ...transaction,
    };
  });

const slots = { category: "slots", provider: "Ruby Reels", game: "Lantern Olympus" };
const casino = { category: "casino", provider: "Golden Hall", game: "Baccarat Lounge" };
const sports = { category: "sports", provider: "Stadium Sports", game: "Harbour United - Village Rovers" };

/** One bet for each outcome: won, lost, drawn, cancelled, void, and lost with a commission. */
const createBetSeries = (
  game: Pick<BetDetails, "category" | "provider" | "game">,
  stake: number,
): BetDetails[] => [
  { ...game, stake, payout: stake * 2.5 },
  { ...game, stake, payout: 0 },
  { ...game, stake, payout: stake },
  { ...game, stake, payout: stake, status: "cancelled" },
  { ...game, stake, payout: stake, status: "void" },
  { ...game, stake, payout: 0, commission: stake / 200 },
];

/**
 * The repetitions share the same bet objects, which `createPastBets` later spreads into new ones.
 * Yesterday gets 11 x 6 = 66 bets on slots this way, and 73 bets in total.
 */
const repeatBets = (times: number, bets: BetDetails[]) => Array.from({ length: times }, () => bets).flat();

/** Bets by the number of days ago. Yesterday has more bets on slots than the client loads at once. */
const exampleBets: Record<number, BetDetails[]> = {
  1: [
    ...repeatBets(11, createBetSeries(slots, 5_000.5)),
    ...createBetSeries(casino, 25_000),
    { ...sports, stake: 100_000, payout: 0, status: "running" },
  ],
  2: createBetSeries(casino, 50_000),
  4: [...createBetSeries(slots, 10_000), ...createBetSeries(sports, 20_000.25)],
  6: createBetSeries(slots, 2_000),
  9: createBetSeries(casino, 75_000),
  15: [...createBetSeries(slots, 5_000), ...createBetSeries(casino, 10_000)],
  24: createBetSeries(sports, 30_000),
  33: createBetSeries(slots, 8_000),
};

/**
 * The bets of a day are ten minutes apart and start ten minutes after its beginning, so up to 143
 * fit into 24 hours. `Object.entries` returns the smallest number of days first, which is the
 * latest day. Sorting by time before numbering therefore gives the oldest bet the number 1.
 */
export const createPastBets = (player: Player): Bet[] =>
  Object.entries(exampleBets)
    .flatMap(([daysAgo, bets]) =>
      bets.map((bet, index) => ({
        ...bet,
        placedAt: getStartOfDay(Date.now(), Number(daysAgo)) + (index + 1) * 10 * minute,
      })),
    )
    .sort((first, second) => first.placedAt - second.placedAt)
    .map((bet, index) => createBet(player, index + 1, bet));
