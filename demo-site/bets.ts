import type { Account } from "./accounts.ts";
import { categorySlugs } from "./catalogue.ts";
import type { Site } from "./site.ts";

export type Bet = {
  id: string;
  /** The number that the provider gave it. */
  ticket: string;
  playerId: string;
  category: string;
  provider: string;
  game: string;
  stake: number;
  /** What came back. Of a bet that didn't count it is the whole stake. */
  payout: number;
  commission: number;
  status: "running" | "settled" | "cancelled" | "void";
  at: number;
};

/** As in "categories" of the common data. */
export const categoryNumber = (slug: string) => categorySlugs.indexOf(slug) + 1;

export const categoryNames: Record<string, string> = Object.fromEntries(
  categorySlugs.map((slug) => [
    categoryNumber(slug),
    slug.replace(/(^|-)(\w)/g, (_, gap: string, letter: string) => (gap && " ") + letter.toUpperCase()),
  ]),
);

export type Stake = Pick<Bet, "category" | "provider" | "game" | "stake" | "payout"> & Partial<Bet>;

/** `number` tells bets apart. */
export const betOf = (player: Pick<Account, "id">, number: number, stake: Stake): Bet => ({
  id: `64f1be7${String(number).padStart(17, "0")}`,
  ticket: `T${700_000 + number}`,
  playerId: player.id,
  commission: 0,
  status: "settled",
  at: Date.now(),
  ...stake,
});

export const placeBet = (site: Site, player: Account, stake: Stake) => {
  site.bets.push(betOf(player, site.bets.length + 1, stake));
};

export const resultOf = ({ stake, payout }: Bet) => payout - stake;

const total = (bets: Bet[], amount: (bet: Bet) => number) => bets.reduce((sum, bet) => sum + amount(bet), 0);

/** What a list of bets comes to. Money that went back to the player hasn't been played with. */
export const totalsOf = (bets: Bet[]) => {
  const running = bets.filter(({ status }) => status === "running");
  const settled = bets.filter(({ status }) => status !== "running");
  return {
    wagers: settled.length,
    stake: total(settled, ({ stake }) => stake),
    payout: total(settled, ({ payout }) => payout),
    turnover: total(settled, turnoverOf),
    result: total(settled, resultOf),
    commission: total(settled, ({ commission }) => commission),
    outstanding: total(running, ({ stake }) => stake),
  };
};

export const turnoverOf = (bet: Bet) => (resultOf(bet) === 0 ? 0 : bet.stake);
