import type { Account } from "./accounts.ts";
import { countBonusBet } from "./bonuses.ts";
import { raiseLevel } from "./memberLevels.ts";
import { startPromotion } from "./promotions.ts";

// What deposits and bets bring a player beside their money.

export const countDeposit = (player: Account, amount: number, promotion?: string) => {
  player.deposited += amount;
  if (promotion) startPromotion(player, promotion, amount);
  raiseLevel(player);
};

/** `won` is less than nothing when the stake is lost. */
export const countBet = (player: Account, stake: number, won: number) => {
  player.staked += stake;
  if (player.promotion) {
    player.promotion.reached += stake;
    if (player.promotion.winning) player.promotion.winning.reached += won;
  }
  countBonusBet(player, stake, won);
  raiseLevel(player);
};
