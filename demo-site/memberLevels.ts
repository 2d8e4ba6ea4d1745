/*
 * Raises players through the levels and reports their progress. A level is stored on the account
 * by name, and its place in the list of levels gives both its number and the next level. The list
 * must therefore stay in ascending order.
 */
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { formatShortAmount } from "./formatShortAmount.ts";
import { requirePlayer } from "./sessions.ts";

/** Deposits and turnover that each level requires. Players without a level are "new". */
const levels = [
  { name: "Regular", deposits: 100_000, turnover: 500_000 },
  { name: "Silver", deposits: 1_000_000, turnover: 5_000_000 },
  { name: "Gold", deposits: 5_000_000, turnover: 25_000_000, months: 3 },
  { name: "Platinum", deposits: 10_000_000, turnover: 40_000_000, months: 2 },
];

/**
 * For "new", findIndex returns -1, so the result is the first level. After Platinum the index is
 * past the end, and the result is undefined.
 */
const findNextLevel = (name: string) => levels[levels.findIndex((level) => level.name === name) + 1];

const halfYear = 182 * 24 * 60 * 60 * 1000;
const formatDate = (at: number) => new Date(at).toISOString().slice(0, 10);

/** Raises the player to the highest level they have reached. It never lowers the level. */
export const raiseLevel = (player: Account) => {
  // Climbs one level at a time and stops at the first one that isn't reached. A new player with
  // deposits of 6,000,000 and a turnover of 30,000,000 passes Regular, Silver and Gold, then stops
  // because Platinum needs 10,000,000 in deposits.
  for (let next = findNextLevel(player.memberLevel); next; next = findNextLevel(next.name)) {
    if (player.deposited < next.deposits || player.staked < next.turnover) return;
    player.memberLevel = next.name;
    player.levelReachedAt = Date.now();
  }
};

export const addMemberLevelEndpoints = (backOffice: BackOffice) => {
  backOffice.get(
    "/member-level",
    requirePlayer((c, player) => {
      // Undefined at the highest level, which leaves next_lvl out of the response.
      const next = findNextLevel(player.memberLevel);
      return c.json({
        data: {
          member_level: {
            player: {
              player_name: player.userName,
              current_deposit: formatShortAmount(player.deposited),
              current_turnover: formatShortAmount(player.staked),
              level_id: levels.findIndex(({ name }) => name === player.memberLevel) + 1,
              level_name: player.memberLevel,
              ...(player.memberLevel !== "new" && {
                level_start_date: formatDate(player.levelReachedAt),
                level_expired_date: formatDate(player.levelReachedAt + halfYear),
              }),
            },
            ...(next && {
              next_lvl: {
                level_id: levels.indexOf(next) + 1,
                level_name: next.name,
                min_deposit: formatShortAmount(next.deposits),
                min_turnover: formatShortAmount(next.turnover),
                month_validity: next.months,
              },
            }),
          },
        },
      });
    }),
  );
};
