import type { Context } from "hono";
import { html } from "hono/html";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { type Bet, categoryNames, categoryNumber, resultOf, totalsOf, turnoverOf } from "./bets.ts";
import { amountText } from "./money.ts";
import { kindOf, type Movement } from "./movements.ts";
import { jsonFields } from "./requestBody.ts";
import { forPlayer, withSession } from "./sessions.ts";
import type { Site } from "./site.ts";
import { siteDay, siteTime, startOfDay, utcTime } from "./siteDays.ts";

const day = 24 * 60 * 60 * 1000;
const longest = 90 * day;
const mostRows = 500;

/** The number and the name of each state. 1 and 5 wait for the player to pay. */
const statusOf = ({ status, paymentLink, method, reason }: Movement) => {
  if (status === "confirmed") return ["2", "Confirmed"];
  if (status === "rejected") return reason ? ["3", "Rejected"] : ["4", "Cancelled"];
  if (!paymentLink) return ["6", "In Progress"];
  return [method.includes("QiangWei") ? "5" : "1", "Waiting Payment"];
};

const transaction = (movement: Movement) => {
  const { id, amount, method, remark, reason, paymentLink, status, at, decidedAt = at } = movement;
  const [number, name] = statusOf(movement);
  const kind = kindOf(movement);
  return {
    trans_id: id,
    transaction_type_name: kind.charAt(0).toUpperCase() + kind.slice(1),
    status: number,
    status_name: name,
    // Whole amounts are numbers, the others texts.
    amount: Number.isInteger(amount) ? amount : amount.toFixed(2),
    fund_method_details: method,
    admin_remark: remark ?? null,
    rejected_reason: reason ?? null,
    created_at: utcTime(at),
    updated_at: utcTime(decidedAt),
    actions:
      status === "waiting" && paymentLink
        ? `<a class="btn btn-success" href="${paymentLink}" target="_blank">Need Pay</a> <a href="/contact">Help</a>`
        : "",
  };
};

const sum = (movements: Movement[], comesIn: boolean) =>
  movements
    .filter((one) => one.status === "confirmed" && (comesIn ? one.to : one.from) === "main")
    .reduce((all, { amount }) => all + amount, 0);

/** A line for each day and kind of game, the newest first. */
const reportLines = (bets: Bet[]) => {
  const lines = new Map<string, [Bet, ...Bet[]]>();
  for (const bet of bets) {
    const line = `${siteDay(bet.at)} ${bet.category}`;
    lines.set(line, [bet, ...(lines.get(line) ?? [])]);
  }
  return [...lines.values()].reverse().map((line) => {
    const [{ at, category }] = line;
    const { turnover, result, outstanding } = totalsOf(line);
    const number = categoryNumber(category);
    const [start, end] = [startOfDay(at), startOfDay(at, -1) - 1000];
    return {
      date: siteTime(start),
      date_end: siteTime(end),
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

const gameStatement = (bets: Bet[]) => {
  const { turnover, result, outstanding } = totalsOf(bets);
  return {
    total_turnover: turnover,
    total_win_lose: result,
    total_outstanding: outstanding,
    transactions: reportLines(bets),
  };
};

const ownBets = (site: Site, player: Account) => site.bets.filter(({ playerId }) => playerId === player.id);
const ownMovements = (site: Site, player: Account) =>
  site.movements.filter(({ playerId }) => playerId === player.id);

const statement = async (c: Context, site: Site, player: Account) => {
  const { transaction_type: type, start_date, end_date } = await jsonFields(c);
  const [start, end] = [Date.parse(String(start_date)), Date.parse(String(end_date))];
  if (Number.isNaN(start + end) || (type !== 1 && type !== 2))
    return c.json({ message: "A type and two dates are needed." }, 422);
  if (start < Date.now() - longest)
    return c.json({ message: "Please choose days of the last three months." });
  const [first, last] = [siteDay(start), siteDay(end)];
  // The one counts the first day and not the last, the other the last and not the first.
  if (type === 1) {
    const within = ({ at }: Bet) => first <= siteDay(at) && siteDay(at) < last;
    return c.json({ data: gameStatement(ownBets(site, player).filter(within)) });
  }
  const within = ({ at, decidedAt = at }: Movement) =>
    first < siteDay(decidedAt) && siteDay(decidedAt) <= last;
  const movements = ownMovements(site, player).filter(within);
  return c.json({
    data: {
      total_credit: sum(movements, true),
      total_debit: sum(movements, false),
      transactions: movements.map(transaction),
    },
  });
};

/** What "win_lose_status" asks for; 0 is everything. */
const results = [() => true, (won: number) => won > 0, (won: number) => won < 0, (won: number) => won === 0];

const statusNumbers = { settled: "1", void: "3", cancelled: "6", running: "0" };

const betRow = (bet: Bet) => ({
  id: bet.id,
  game_id: bet.ticket,
  status: statusNumbers[bet.status],
  game_name: bet.game,
  category_id: categoryNumber(bet.category),
  game: bet.provider,
  stake: -bet.stake,
  win_lose: resultOf(bet).toFixed(2),
  turnover: turnoverOf(bet),
  comm_m: bet.commission,
  requested_at: siteTime(bet.at),
  created_at: new Date(bet.at).toISOString().replace("Z", "000Z"),
  updated_at: new Date(bet.at).toISOString().replace("Z", "000Z"),
});

const betReport = async (c: Context, site: Site, player: Account) => {
  const fields = await jsonFields(c);
  const text = (name: string) => String(fields[name] ?? "");
  const rows = Number(text("rows"));
  if (!(rows > 0 && rows <= mostRows)) return c.json({ message: `Please ask for 1 to ${mostRows} rows.` });
  const [start, end] = [Number(text("filter_date_start")) * 1000, Number(text("filter_date_end")) * 1000];
  const fits = results[Number(text("win_lose_status"))] ?? results[0];
  const byTicket = text("search_option") === "ticket_id";
  const ticket = text("ticket_value").trim().toLowerCase();
  const bets = ownBets(site, player)
    .filter(({ at }) => start <= at && at < end + 1000)
    .filter(
      ({ category, status }) => String(categoryNumber(category)) === text("category") && status !== "running",
    )
    .filter((bet) => (byTicket ? bet.ticket.toLowerCase().includes(ticket) : fits?.(resultOf(bet))))
    .reverse();
  const totals = totalsOf(bets);
  return c.json({
    data: {
      player_report_data: bets.slice(0, rows).map(betRow),
      provider: text("provider"),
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

/** What the player looks up: his money, his bets, and each of them alone. */
export const addHistory = (backOffice: BackOffice, site: Site) => {
  backOffice.post(
    "/getStatement",
    forPlayer((c, player) => statement(c, site, player)),
  );
  backOffice.post(
    "/player_report",
    forPlayer((c, player) => betReport(c, site, player)),
  );

  backOffice.get(
    "/account/lastDirectTransfer",
    forPlayer((c, player) => {
      const movements = ownMovements(site, player).slice(0, 50);
      return c.json({
        data: { total_credit: amountText(sum(movements, true)), transactions: movements.map(transaction) },
      });
    }),
  );
};

/** What a browser shows of a bet outside the client. */
export const addBetDetails = (backOffice: BackOffice, site: Site) => {
  backOffice.get(
    "/bet_details/:id",
    withSession(site),
    forPlayer((c, player) => {
      const bet = ownBets(site, player).find(({ id }) => id === c.req.param("id"));
      if (!bet) return c.text("Unknown bet", 404);
      return c.html(html`<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Bet ${bet.ticket}</title>
<h1>${bet.game}</h1>
<p>Ticket ${bet.ticket}, ${siteTime(bet.at)}</p>
<p>Stake IDR ${amountText(bet.stake)}, back IDR ${amountText(bet.payout)}</p>
</html>`);
    }),
  );
};
