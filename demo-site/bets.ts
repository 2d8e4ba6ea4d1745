import type { Account } from "./accounts.ts";
import { categorySlugs } from "./catalogue.ts";
import type { Site } from "./site.ts";

export type Bet = {
  id: string;
  /** Number that the game provider has given to the bet. */
  ticket: string;
  playerId: string;
  category: string;
  provider: string;
  game: string;
  stake: number;
  /** Amount paid back to the player. For cancelled and void bets, it's the whole stake. */
  payout: number;
  commission: number;
  status: "running" | "settled" | "cancelled" | "void";
  placedAt: number;
};

/** Number of the category in the common data. */
export const getCategoryNumber = (slug: string) => categorySlugs.indexOf(slug) + 1;

export const categoryNames: Record<string, string> = Object.fromEntries(
  categorySlugs.map((slug) => [
    getCategoryNumber(slug),
    slug.replace(/(^|-)(\w)/g, (_, gap: string, letter: string) => (gap && " ") + letter.toUpperCase()),
  ]),
);

export type BetDetails = Pick<Bet, "category" | "provider" | "game" | "stake" | "payout"> & Partial<Bet>;

/** `number` has to be unique, because it becomes part of the bet's ID. */
export const createBet = (player: Pick<Account, "id">, number: number, details: BetDetails): Bet => ({
  id: `64f1be7${String(number).padStart(17, "0")}`,
  ticket: `T${700_000 + number}`,
  playerId: player.id,
  commission: 0,
  status: "settled",
  placedAt: Date.now(),
  ...details,
});

export const placeBet = (site: Site, player: Account, details: BetDetails) => {
  site.bets.push(createBet(player, site.bets.length + 1, details));
};

export const getBetResult = ({ stake, payout }: Bet) => payout - stake;

const sum = (bets: Bet[], amount: (bet: Bet) => number) =>
  bets.reduce((total, bet) => total + amount(bet), 0);

export const getBetTotals = (bets: Bet[]) => {
  const running = bets.filter(({ status }) => status === "running");
  const settled = bets.filter(({ status }) => status !== "running");
  return {
    wagers: settled.length,
    stake: sum(settled, ({ stake }) => stake),
    payout: sum(settled, ({ payout }) => payout),
    turnover: sum(settled, getBetTurnover),
    result: sum(settled, getBetResult),
    commission: sum(settled, ({ commission }) => commission),
    outstanding: sum(running, ({ stake }) => stake),
  };
};

/** A bet that pays back exactly its stake doesn't count as turnover. */
export const getBetTurnover = (bet: Bet) => (getBetResult(bet) === 0 ? 0 : bet.stake);
