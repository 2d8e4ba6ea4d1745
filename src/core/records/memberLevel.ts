import { object, type Raw, text } from "./read";

/** The player's level and the requirements for the next one. Amounts are shown as the back office sends them. */
export type MemberLevelInfo = {
  playerName?: string;
  level?: string;
  deposits?: string;
  turnover?: string;
  since?: string;
  until?: string;
  /** `undefined` on the highest level. */
  next?: { id?: string; level?: string; deposits?: string; turnover?: string; months?: string };
};

const readNextLevel = (raw: Raw | undefined): MemberLevelInfo["next"] =>
  raw && {
    id: text(raw.level_id),
    level: text(raw.level_name),
    deposits: text(raw.min_deposit),
    turnover: text(raw.min_turnover),
    months: text(raw.month_validity),
  };

export const readMemberLevel = (value: unknown): MemberLevelInfo | undefined => {
  const info = object(object(value)?.member_level);
  const player = object(info?.player);
  return (
    player && {
      playerName: text(player.player_name),
      level: text(player.level_name),
      deposits: text(player.current_deposit),
      turnover: text(player.current_turnover),
      since: text(player.level_start_date),
      until: text(player.level_expired_date),
      next: readNextLevel(object(info?.next_lvl)),
    }
  );
};
