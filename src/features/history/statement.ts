import { useQuery } from "@tanstack/react-query";
import { type DateRange, daysBefore } from "~/controls/fields/dateRanges";
import { fetchDataByPost } from "~/core/api/fetchData";
import { formatDateTime, toRequestDateTime } from "~/core/dateTime";
import { listOf, type Raw, text } from "~/core/records/read";
import { localised } from "~/core/texts/texts";
import { formatRawAmount } from "~/money/formatRawAmount";
import { bets, money, type StatementType } from "~/money/statementType";
import { historyReader } from "./historyReader";
import { readTransaction, type Transaction } from "./transaction";

/** Returns today, or yesterday for bets until noon, because last night's bets may not have been counted yet. */
export const defaultRange = (type: StatementType, now = new Date()): DateRange => {
  const day = type === bets && now.getHours() < 12 ? daysBefore(now, 1) : now;
  return { start: day, end: day };
};

/** The back office excludes the last day for bets and the first day for transactions, so one more day is requested. */
export const toRequestPeriod = (type: StatementType, { start, end }: DateRange) => ({
  start_date: toRequestDateTime(daysBefore(start, type === bets ? 0 : 1)),
  end_date: toRequestDateTime(daysBefore(end, type === bets ? -1 : 0)),
});

/** Bets on one type of game on one day. */
export type ReportLine = {
  start?: string;
  end?: string;
  gameType?: string;
  turnover?: string;
  outstanding?: string;
  winLose?: string;
  /** The line is shown as a loss if this amount is negative. */
  allWinLose?: string;
  allTurnover?: string;
  /** `category`, `from` and `to` are used to request the bets of this line. */
  category?: string;
  from?: string;
  to?: string;
};

const readLine = (raw: Raw): ReportLine => ({
  start: text(raw.date),
  end: text(raw.date_end),
  gameType: text(raw.game_type),
  turnover: text(raw.turnover),
  outstanding: text(raw.outstanding),
  winLose: text(raw.winlose),
  allWinLose: text(raw.acc_winlose),
  allTurnover: text(raw.acc_total_turnover),
  category: text(raw.category_id),
  from: text(raw.strtime_date),
  to: text(raw.strtime_date_end),
});

export const lineSearchFields = (line: ReportLine) => [
  line.gameType,
  line.gameType && localised(line.gameType),
  line.start,
  line.end,
  formatDateTime(line.start),
  formatDateTime(line.end),
  ...[line.turnover, line.winLose, line.allTurnover, line.allWinLose].flatMap((amount) => [
    amount,
    formatRawAmount(amount),
  ]),
];

export type Statement =
  | { type: typeof bets; turnover?: string; winLose?: string; outstanding?: string; rows: ReportLine[] }
  | { type: typeof money; credit?: string; debit?: string; rows: Transaction[] };

/** The response doesn't contain its type, so the requested type is used. */
export const readStatement = (type: StatementType, data: Raw): Statement =>
  type === bets
    ? {
        type,
        turnover: text(data.total_turnover),
        winLose: text(data.total_win_lose),
        outstanding: text(data.total_outstanding),
        rows: listOf(data.transactions, readLine),
      }
    : {
        type: money,
        credit: text(data.total_credit),
        debit: text(data.total_debit),
        rows: listOf(data.transactions, readTransaction),
      };

const hour = 60 * 60 * 1000;

/** Loads only when `refetch` is called. Cached, because the player may open the bets of a line and return. */
export const useStatement = (type: StatementType, range: DateRange) => {
  const fields = { transaction_type: type, ...toRequestPeriod(type, range) };
  return useQuery({
    queryKey: ["getStatement", fields],
    queryFn: () =>
      fetchDataByPost(
        "getStatement",
        fields,
        historyReader((data) => readStatement(type, data)),
      ),
    enabled: false,
    gcTime: hour,
  });
};
