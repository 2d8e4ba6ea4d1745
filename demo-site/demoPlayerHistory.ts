import type { Account } from "./accounts.ts";
import { type Bet, betOf, type Stake } from "./bets.ts";
import type { Movement } from "./movements.ts";
import { startOfDay } from "./siteDays.ts";

type Player = Pick<Account, "id" | "userName">;

const minute = 60_000;
const day = 24 * 60 * minute;

const deposit = { to: "main", method: "Ocean Bank" } as const;
const withdrawal = { from: "main", method: "Ocean Bank 1234567001" } as const;
const confirmed = { status: "confirmed" } as const;

type Past = Pick<Movement, "amount" | "method" | "status"> & Partial<Movement> & { unpaid?: boolean };

/** Newest first: how many days ago, and what. */
const movements: [daysAgo: number, Past][] = [
  [0.1, { ...deposit, method: "QuickPay", amount: 150_000, status: "waiting", unpaid: true }],
  [0.6, { ...deposit, method: "QiangWei Pay", amount: 80_000.5, status: "waiting", unpaid: true }],
  [0.9, { ...withdrawal, amount: 300_000, status: "waiting" }],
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

export const pastMovements = (player: Player): Movement[] =>
  movements.map(([daysAgo, { unpaid, ...movement }], index) => {
    const id = firstId + movements.length - 1 - index;
    const at = Math.round(Date.now() - daysAgo * day);
    return {
      id,
      playerId: player.id,
      holder: player.userName,
      at,
      ...(unpaid && { paymentLink: `/site/pay/${id}` }),
      ...(movement.status !== "waiting" && { decidedAt: at + 10 * minute }),
      ...movement,
    };
  });

const slots = { category: "slots", provider: "Ruby Reels", game: "Lantern Olympus" };
const casino = { category: "casino", provider: "Golden Hall", game: "Baccarat Lounge" };
const sports = { category: "sports", provider: "Stadium Sports", game: "Harbour United - Village Rovers" };

/** In turn won, lost, drawn, cancelled and void. */
const round = (kind: Pick<Stake, "category" | "provider" | "game">, stake: number): Stake[] => [
  { ...kind, stake, payout: stake * 2.5 },
  { ...kind, stake, payout: 0 },
  { ...kind, stake, payout: stake },
  { ...kind, stake, payout: stake, status: "cancelled" },
  { ...kind, stake, payout: stake, status: "void" },
  { ...kind, stake, payout: 0, commission: stake / 200 },
];

const many = (times: number, bets: Stake[]) => Array.from({ length: times }, () => bets).flat();

/** By days ago. Yesterday's slots are more than come at once. */
const bets: Record<number, Stake[]> = {
  1: [
    ...many(11, round(slots, 5_000.5)),
    ...round(casino, 25_000),
    { ...sports, stake: 100_000, payout: 0, status: "running" },
  ],
  2: round(casino, 50_000),
  4: [...round(slots, 10_000), ...round(sports, 20_000.25)],
  6: round(slots, 2_000),
  9: round(casino, 75_000),
  15: [...round(slots, 5_000), ...round(casino, 10_000)],
  24: round(sports, 30_000),
  33: round(slots, 8_000),
};

export const pastBets = (player: Player): Bet[] =>
  Object.entries(bets)
    .flatMap(([daysAgo, stakes]) =>
      stakes.map((stake, place) => ({
        ...stake,
        at: startOfDay(Date.now(), Number(daysAgo)) + (place + 1) * 10 * minute,
      })),
    )
    .sort((one, other) => one.at - other.at)
    .map((stake, index) => betOf(player, index + 1, stake));
