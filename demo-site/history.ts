/*
 * Answers a player's questions about past bets and transactions, as JSON for the client and as one
 * HTML page for a single bet. Each handler first narrows the site-wide lists to the player's own
 * records, then filters by period, and only then formats and sums. The statement of bets groups
 * them into lines per day and category, and the times and category number of such a line are what
 * the client sends back to get the detailed report. Nothing here changes the site's data. The
 * order of the answers rests on bets being stored oldest first and transactions newest first.
 */
import type { Context } from "hono";
import { html } from "hono/html";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import {
  type Bet,
  categoryNames,
  getBetResult,
  getBetTotals,
  getBetTurnover,
  getCategoryNumber,
} from "./bets.ts";
import { formatAmount } from "./money.ts";
import { readJson } from "./requestBody.ts";
import { requirePlayer, withSession } from "./sessions.ts";
import type { Site } from "./site.ts";
import { formatSiteDay, formatSiteTime, formatUtcTime, getStartOfDay } from "./siteTime.ts";
import { getTransactionKind, type Transaction } from "./transactions.ts";

const day = 24 * 60 * 60 * 1000;
/**
 * Limits how far back a statement may start; the bet report doesn't check it.
 */
const maxAge = 90 * day;
const maxRows = 500;

/** Returns the number and name of the status. 1 and 5 mean that the player still has to pay. */
const getStatus = ({ status, paymentUrl, method, reason }: Transaction) => {
  // The final states come first, so a payment URL only matters while a transaction is neither
  // confirmed nor rejected.
  if (status === "confirmed") return ["2", "Confirmed"];
  // The reason alone tells the two apart: a rejection without one is shown as cancelled.
  if (status === "rejected") return reason ? ["3", "Rejected"] : ["4", "Cancelled"];
  if (!paymentUrl) return ["6", "In Progress"];
  return [method === "qiangwei" ? "5" : "1", "Waiting Payment"];
};

/**
 * A transaction that isn't settled yet has no `settledAt`, so its creation time also serves as the
 * time of its update. Whole amounts stay numbers, while others become text with two decimals:
 * 250000 stays as it is, but 5000.5 becomes "5000.50". The link for paying needs both the pending
 * status and a payment URL.
 */
const createTransactionEntry = (transaction: Transaction) => {
  const {
    id,
    amount,
    method,
    remark,
    reason,
    paymentUrl,
    status,
    createdAt,
    settledAt = createdAt,
  } = transaction;
  const [number, name] = getStatus(transaction);
  const kind = getTransactionKind(transaction);
  return {
    trans_id: id,
    transaction_type_name: kind.charAt(0).toUpperCase() + kind.slice(1),
    status: number,
    status_name: name,
    amount: Number.isInteger(amount) ? amount : amount.toFixed(2),
    // The codes of payment gateways are in lower case.
    fund_method_details: method.replace(/^./, (letter) => letter.toUpperCase()),
    admin_remark: remark ?? null,
    rejected_reason: reason ?? null,
    created_at: formatUtcTime(createdAt),
    updated_at: formatUtcTime(settledAt),
    actions:
      status === "pending" && paymentUrl
        ? `<a class="btn btn-success" href="${paymentUrl}" target="_blank">Need Pay</a> <a href="/contact">Help</a>`
        : "",
  };
};

/**
 * Looks at the side of the transaction that is the main wallet: `to` for money coming in, `from`
 * for money going out. Pending and rejected transactions add nothing, and an empty list gives 0.
 */
const sumConfirmed = (transactions: Transaction[], isIncoming: boolean) =>
  transactions
    .filter(
      (transaction) =>
        transaction.status === "confirmed" && (isIncoming ? transaction.to : transaction.from) === "main",
    )
    .reduce((total, { amount }) => total + amount, 0);

/** Creates one line for each day and game category, newest first. */
const createReportLines = (bets: Bet[]) => {
  // A map keeps its keys in the order of their first use, and setting a key again doesn't move it.
  // Bets of Monday slots, Monday casino, Monday slots and Tuesday slots therefore give three
  // lines, which the reversal below turns into Tuesday slots, Monday casino, Monday slots. This
  // needs bets sorted from oldest to newest.
  const lines = new Map<string, [Bet, ...Bet[]]>();
  for (const bet of bets) {
    const line = `${formatSiteDay(bet.placedAt)} ${bet.category}`;
    lines.set(line, [bet, ...(lines.get(line) ?? [])]);
  }
  return [...lines.values()].reverse().map((line) => {
    const [{ placedAt, category }] = line;
    const { turnover, result, outstanding } = getBetTotals(line);
    const number = getCategoryNumber(category);
    // An offset of -1 gives the start of the next day, so the line ends at the last full second of
    // its own day. Both times leave in seconds, and the bet report converts them back.
    const [start, end] = [getStartOfDay(placedAt), getStartOfDay(placedAt, -1) - 1000];
    return {
      date: formatSiteTime(start),
      date_end: formatSiteTime(end),
      game_type: categoryNames[number],
      turnover: turnover.toFixed(2),
      outstanding,
      winlose: result.toFixed(2),
      acc_winlose: result,
      acc_total_turnover: turnover,
      category_id: number,
      strtime_date: start / 1000,
      strtime_date_end: String(end / 1000),
    };
  });
};

const createGameStatement = (bets: Bet[]) => {
  const { turnover, result, outstanding } = getBetTotals(bets);
  return {
    total_turnover: turnover,
    total_win_lose: result,
    total_outstanding: outstanding,
    transactions: createReportLines(bets),
  };
};

/**
 * The bets of all players share one list, so handlers must go through this filter to keep players'
 * records apart.
 */
const getOwnBets = (site: Site, player: Account) =>
  site.bets.filter(({ playerId }) => playerId === player.id);
const getOwnTransactions = (site: Site, player: Account) =>
  site.transactions.filter(({ playerId }) => playerId === player.id);

const sendStatement = async (c: Context, site: Site, player: Account) => {
  const { transaction_type: type, start_date, end_date } = await readJson(c);
  const [start, end] = [Date.parse(String(start_date)), Date.parse(String(end_date))];
  // The sum is NaN as soon as one of the dates can't be parsed. The type has to be a number; the
  // text "1" is refused.
  if (Number.isNaN(start + end) || (type !== 1 && type !== 2))
    return c.json({ message: "A type and two dates are needed." }, 422);
  if (start < Date.now() - maxAge) return c.json({ message: "Please choose days of the last three months." });
  // Days are compared as text below, which works only while the format of a site day sorts by
  // date.
  const [first, last] = [formatSiteDay(start), formatSiteDay(end)];
  // Statements of bets exclude the last day of the period, and statements of transactions exclude the first day.
  if (type === 1) {
    // With a period from 1 to 4 May, bets of 1, 2 and 3 May are included.
    const isInPeriod = ({ placedAt }: Bet) =>
      first <= formatSiteDay(placedAt) && formatSiteDay(placedAt) < last;
    return c.json({ data: createGameStatement(getOwnBets(site, player).filter(isInPeriod)) });
  }
  // Counts a transaction on the day it was settled. With a period from 1 to 4 May, one created on
  // 1 May and settled on 2 May is included, but one settled on 1 May isn't.
  const isInPeriod = ({ createdAt, settledAt = createdAt }: Transaction) =>
    first < formatSiteDay(settledAt) && formatSiteDay(settledAt) <= last;
  const transactions = getOwnTransactions(site, player).filter(isInPeriod);
  return c.json({
    data: {
      total_credit: sumConfirmed(transactions, true),
      total_debit: sumConfirmed(transactions, false),
      transactions: transactions.map(createTransactionEntry),
    },
  });
};

/** Filters by the number in "win_lose_status": 0 for all bets, 1 for won, 2 for lost, 3 for neither. */
const resultFilters = [
  () => true,
  (result: number) => result > 0,
  (result: number) => result < 0,
  (result: number) => result === 0,
];

const statusNumbers = { settled: "1", void: "3", cancelled: "6", running: "0" };

/**
 * The stake is negated so that stake and payout add up to the result. The three digits of the
 * milliseconds are padded to six, so "07.123Z" becomes "07.123000Z".
 */
const createBetRow = (bet: Bet) => ({
  id: bet.id,
  game_id: bet.ticket,
  status: statusNumbers[bet.status],
  game_name: bet.game,
  category_id: getCategoryNumber(bet.category),
  game: bet.provider,
  stake: -bet.stake,
  win_lose: getBetResult(bet).toFixed(2),
  turnover: getBetTurnover(bet),
  comm_m: bet.commission,
  requested_at: formatSiteTime(bet.placedAt),
  created_at: new Date(bet.placedAt).toISOString().replace("Z", "000Z"),
  updated_at: new Date(bet.placedAt).toISOString().replace("Z", "000Z"),
});

const sendBetReport = async (c: Context, site: Site, player: Account) => {
  const fields = await readJson(c);
  const readText = (name: string) => String(fields[name] ?? "");
  const rows = Number(readText("rows"));
  // The condition is negated as a whole because comparisons with NaN are false, so text that isn't
  // a number is refused too.
  if (!(rows > 0 && rows <= maxRows)) return c.json({ message: `Please ask for 1 to ${maxRows} rows.` });
  const [start, end] = [
    Number(readText("filter_date_start")) * 1000,
    Number(readText("filter_date_end")) * 1000,
  ];
  // A number without a filter, such as 7, falls back to showing all bets.
  const hasChosenResult = resultFilters[Number(readText("win_lose_status"))] ?? resultFilters[0];
  const isTicketSearch = readText("search_option") === "ticket_id";
  const ticket = readText("ticket_value").trim().toLowerCase();
  // The end names the last second of the period, so one more second is added to keep bets placed
  // within it, such as one at 23:59:59.500. Either the ticket or the result is filtered, never
  // both. The reversal puts the newest bet first.
  const bets = getOwnBets(site, player)
    .filter(({ placedAt }) => start <= placedAt && placedAt < end + 1000)
    .filter(
      ({ category, status }) =>
        String(getCategoryNumber(category)) === readText("category") && status !== "running",
    )
    .filter((bet) =>
      isTicketSearch ? bet.ticket.toLowerCase().includes(ticket) : hasChosenResult?.(getBetResult(bet)),
    )
    .reverse();
  // Totals are taken before the list is cut to the requested rows, so they cover every match.
  const totals = getBetTotals(bets);
  return c.json({
    data: {
      player_report_data: bets.slice(0, rows).map(createBetRow),
      provider: readText("provider"),
      games: categoryNames,
      total_wager: totals.wagers,
      total_to: totals.turnover,
      total_stake: -totals.stake,
      total_win: totals.payout.toFixed(2),
      total_jp: "0.00",
      total_jp_win: 0,
      total_comm_m: totals.commission,
    },
  });
};

/** Statements and reports of the player's transactions and bets. */
export const addHistoryEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.post(
    "/getStatement",
    requirePlayer((c, player) => sendStatement(c, site, player)),
  );
  backOffice.post(
    "/player_report",
    requirePlayer((c, player) => sendBetReport(c, site, player)),
  );

  backOffice.get(
    "/account/lastDirectTransfer",
    requirePlayer((c, player) => {
      // The cut comes before the sum, so the total credit covers only these 50 transactions.
      const transactions = getOwnTransactions(site, player).slice(0, 50);
      return c.json({
        data: {
          total_credit: formatAmount(sumConfirmed(transactions, true)),
          transactions: transactions.map(createTransactionEntry),
        },
      });
    }),
  );
};

/** Details of a bet, as a page that opens outside the client. */
export const addBetDetailsEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.get(
    "/bet_details/:id",
    withSession(site),
    requirePlayer((c, player) => {
      // Searching only the player's own bets gives the same 404 for another player's bet as for an
      // unknown id.
      const bet = getOwnBets(site, player).find(({ id }) => id === c.req.param("id"));
      if (!bet) return c.text("Unknown bet", 404);
      // Hono's `html` tag escapes the inserted values, so names and tickets can't break the
      // markup.
      return c.html(html`<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Bet ${bet.ticket}</title>
<h1>${bet.game}</h1>
<p>Ticket ${bet.ticket}, ${formatSiteTime(bet.placedAt)}</p>
<p>Stake IDR ${formatAmount(bet.stake)}, back IDR ${formatAmount(bet.payout)}</p>
</html>`);
    }),
  );
};
