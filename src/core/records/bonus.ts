import { parseAmount } from "../amounts";
import { title } from "./plainText";
import { decimal, integer, listOf, object, text } from "./read";

/** The promotion that a bonus code belongs to. */
export type BonusCodeEvent = {
  id?: string;
  title?: string;
  kind?: string;
  turnovers?: string;
  maxCredit?: number;
};

/** The player's active bonus. The credit and the turnover amounts are shown as the back office sends them. */
export type RunningBonus = {
  title?: string;
  kind?: string;
  credit?: string;
  turnoverTimes?: string;
  turnoverTarget?: string;
  reachedTurnover?: string;
  /** Reached turnover in percent of the target. May be above 100. */
  progress?: number;
  /** Only set if the player also has to reach an amount of winnings. */
  winning?: { times?: string; target?: number; reached?: number };
};

/** `mayApply` is only `true` if the site has confirmed that no bonus is active. */
type MyBonus = { running?: RunningBonus; mayApply: boolean };

/** A bonus from the player's history. */
export type BonusRecord = {
  event?: string;
  credit?: number;
  turnoverTimes?: string;
  turnoverTarget?: number;
  reachedTurnover?: number;
  winningTimes: string;
  winningTarget?: number;
  reachedWinning?: number;
  createdAt?: string;
  endsAt?: string;
  status?: string;
};

/** The back office reports a success only in the text of its message. */
export const isSuccessMessage = (message: string | undefined): boolean =>
  /\b(success|sukses)/i.test(message ?? "") && !/\b(not|tidak)\b/i.test(message ?? "");

export const readBonusCodeEvent = (value: unknown): BonusCodeEvent | undefined => {
  const raw = object(value);
  return (
    raw && {
      id: text(raw.bonus_id),
      title: title(raw.event_title),
      kind: text(raw.bonus_type),
      turnovers: text(raw.turnovers),
      maxCredit: parseAmount(raw.max_bonus_credit),
    }
  );
};

export const readMyBonus = (value: unknown): MyBonus | undefined => {
  const data = object(value);
  if (!data) return undefined;
  const result = object(data.myBonus);
  const raw = object(result?.data);
  if (!raw) return { mayApply: !!result };
  return {
    mayApply: false,
    running: {
      title: title(raw.event_title),
      kind: text(raw.bonus_freq_type),
      credit: text(raw.bonus_credit),
      turnoverTimes: text(raw.turnover_multiply),
      turnoverTarget: text(raw.turnover_target),
      reachedTurnover: text(raw.reached_turnover),
      progress: decimal(raw.reached_turnover_progress_percent),
      winning:
        integer(raw.winning_multiply_check) === 1
          ? {
              times: text(raw.winning_multiply),
              target: parseAmount(raw.winning_target),
              reached: parseAmount(raw.reached_winning),
            }
          : undefined,
    },
  };
};

export const readBonusHistory = (value: unknown): BonusRecord[] =>
  listOf(value, (raw) => ({
    event: title(raw.bonus_event) ?? title(raw.event_title),
    credit: parseAmount(raw.bonus_credit_amount),
    turnoverTimes: text(raw.turnover_multiply),
    turnoverTarget: parseAmount(raw.turnover_target),
    reachedTurnover: parseAmount(raw.reached_turnover),
    winningTimes: text(raw.winning_multiply) ?? "0",
    winningTarget: parseAmount(raw.winning_target),
    reachedWinning: parseAmount(raw.reached_winning),
    createdAt: text(raw.created_at),
    endsAt: text(raw.bonus_end_at),
    status: text(raw.bonus_status_code),
  }));
