import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { forPlayer } from "./sessions.ts";
import { shortAmountText } from "./shortAmountText.ts";

/** What a player has to bring in and to play for. Whoever hasn't yet is "new". */
const levels = [
  { name: "Regular", deposits: 100_000, turnover: 500_000 },
  { name: "Silver", deposits: 1_000_000, turnover: 5_000_000 },
  { name: "Gold", deposits: 5_000_000, turnover: 25_000_000, months: 3 },
  { name: "Platinum", deposits: 10_000_000, turnover: 40_000_000, months: 2 },
];

const levelAfter = (name: string) => levels[levels.findIndex((level) => level.name === name) + 1];

const halfYear = 182 * 24 * 60 * 60 * 1000;
const date = (at: number) => new Date(at).toISOString().slice(0, 10);

/** Up as far as it goes, never down. */
export const raiseLevel = (player: Account) => {
  for (let next = levelAfter(player.memberLevel); next; next = levelAfter(next.name)) {
    if (player.deposited < next.deposits || player.staked < next.turnover) return;
    player.memberLevel = next.name;
    player.levelSince = Date.now();
  }
};

export const addMemberLevels = (backOffice: BackOffice) => {
  backOffice.get(
    "/member-level",
    forPlayer((c, player) => {
      const next = levelAfter(player.memberLevel);
      return c.json({
        data: {
          member_level: {
            player: {
              player_name: player.userName,
              current_deposit: shortAmountText(player.deposited),
              current_turnover: shortAmountText(player.staked),
              level_id: levels.findIndex(({ name }) => name === player.memberLevel) + 1,
              level_name: player.memberLevel,
              ...(player.memberLevel !== "new" && {
                level_start_date: date(player.levelSince),
                level_expired_date: date(player.levelSince + halfYear),
              }),
            },
            ...(next && {
              next_lvl: {
                level_id: levels.indexOf(next) + 1,
                level_name: next.name,
                min_deposit: shortAmountText(next.deposits),
                min_turnover: shortAmountText(next.turnover),
                month_validity: next.months,
              },
            }),
          },
        },
      });
    }),
  );
};
