import type { Account } from "./accounts.ts";
import { recordBonusProgress } from "./bonuses.ts";
import { raiseLevel } from "./memberLevels.ts";
import { startPromotion } from "./promotions.ts";

// Deposits and bets also count towards promotions, bonuses and the member level.

export const recordDepositProgress = (player: Account, amount: number, promotion?: string) => {
  player.deposited += amount;
  if (promotion) startPromotion(player, promotion, amount);
  raiseLevel(player);
};

/** `winnings` is negative if the player loses. */
export const recordBetProgress = (player: Account, stake: number, winnings: number) => {
  player.staked += stake;
  if (player.promotion) {
    player.promotion.reachedTurnover += stake;
    if (player.promotion.winning) player.promotion.winning.reached += winnings;
  }
  recordBonusProgress(player, stake, winnings);
  raiseLevel(player);
};
