import { useQuery } from "@tanstack/react-query";
import { parseAmount, siteCurrency } from "~/core/amounts";
import { fetchDataByPost } from "~/core/api/fetchData";
import { loadPlayerCode } from "~/core/profile";
import { idOf, integer, listOf, object, type Raw, text } from "~/core/records/read";
import { createPlayerStore } from "~/core/session";
import type { TextKey } from "~/core/texts/texts";
import { historyReader } from "./historyReader";
import type { ReportLine } from "./statement";

/** The line of the player report whose bets are shown. */
export const useReportRowState = createPlayerStore<{ row?: ReportLine }>({});

/** Search options of the bet history. */
export type BetFilter = {
  searchOption: "ticket_id" | "win_lose_status";
  ticket: string;
  /** 0: all, 1: won, 2: lost, 3: drawn. */
  winLose: string;
  /** Maximum number of bets to load. 50 if empty. */
  rows: string;
};

export const emptyFilter: BetFilter = { searchOption: "ticket_id", ticket: "", winLose: "0", rows: "" };

export const maxBets = ({ rows }: BetFilter) => Number(rows) || 50;

/** The back office expects every field, even if it is empty. */
const createBetRequest = async (row: ReportLine, filter: BetFilter) => ({
  filter_date_start: row.from ?? "",
  filter_date_end: row.to ?? "",
  player_agent_id: (await loadPlayerCode()) ?? "",
  category: row.category ?? "",
  ticket_value: filter.ticket,
  currency: siteCurrency(),
  provider: "",
  turnover: "",
  search_option: filter.searchOption,
  win_lose_status: filter.winLose,
  rows: String(maxBets(filter)),
});

export type Bet = {
  id?: string;
  ticket?: string;
  status?: string;
  provider?: string;
  game?: string;
  category?: string;
  stake?: string;
  winLose?: string;
  turnover?: string;
  commission?: string;
  requestedAt?: string;
  createdAt?: string;
  updatedAt?: string;
};

const readBet =
  (categories: Raw | undefined) =>
  (raw: Raw): Bet => ({
    id: idOf(raw),
    ticket: text(raw.game_id),
    status: text(raw.status),
    provider: text(raw.game),
    game: text(raw.game_name),
    category: text(categories?.[text(raw.category_id) ?? ""]),
    stake: text(raw.stake),
    winLose: text(raw.win_lose),
    turnover: text(raw.turnover),
    commission: text(raw.comm_m),
    requestedAt: text(raw.requested_at),
    createdAt: text(raw.created_at),
    updatedAt: text(raw.updated_at),
  });

export type BetReport = {
  bets: Bet[];
  provider?: string;
  wagers?: string;
  turnover?: string;
  stake?: string;
  win?: string;
  jackpot?: string;
  jackpotWin?: string;
  commission?: string;
};

const readBetReport = (data: Raw): BetReport => ({
  bets: listOf(data.player_report_data, readBet(object(data.games))),
  provider: text(data.provider),
  wagers: text(data.total_wager),
  turnover: text(data.total_to),
  stake: text(data.total_stake),
  win: text(data.total_win),
  jackpot: text(data.total_jp),
  jackpotWin: text(data.total_jp_win),
  commission: text(data.total_comm_m),
});

/** Returns the result of a bet, or `undefined` if its status or amount can't be parsed. */
export const betStatusKey = ({ status, winLose }: Pick<Bet, "status" | "winLose">): TextKey | undefined => {
  const [number, won] = [integer(status), parseAmount(winLose)];
  if (number === undefined || won === undefined) return undefined;
  if ([6, 7].includes(number)) return "CANCEL";
  if (![1, 2, 4, 5].includes(number)) return "VOID";
  return won === 0 ? "DRAW" : won > 0 ? "WON" : "LOSE";
};

/** Loads the bets of one line of the player report. `search` is a counter, so that each search sends a request. */
export const useBetReport = (row: ReportLine | undefined, filter: BetFilter, search: number) =>
  useQuery({
    queryKey: ["player_report", row, filter, search],
    queryFn: async () =>
      fetchDataByPost(
        "player_report",
        row && (await createBetRequest(row, filter)),
        historyReader(readBetReport),
      ),
    enabled: !!row,
    staleTime: Number.POSITIVE_INFINITY,
  });
