// @vitest-environment node
import { expect, test } from "vitest";
import { formatSiteDay, getStartOfDay } from "./siteTime.ts";
import type { TestClient } from "./testClient.ts";
import { startTestServer } from "./testServer.ts";

const server = startTestServer();
const day = 24 * 60 * 60 * 1000;
/**
 * Half a day past the start of the site's day keeps the time well inside that day, so a shift of a
 * few hours can't move it to another date.
 */
const getNoon = (daysAgo: number) => getStartOfDay(Date.now(), daysAgo) + day / 2;
/**
 * The trailing Z stays in the text, so the server reads it as UTC whatever its own time zone is.
 */
const formatTime = (at: number) => new Date(at).toISOString().replace("T", " ");

type Data = { transactions: Record<string, unknown>[] } & Record<string, unknown>;

/** Sends a period like the client: with an additional day at the end for bets, or at the start for transactions. */
const loadStatement = async (client: TestClient, type: 1 | 2, first: number, last: number) => {
  // Both arguments count days back from today, so `first` is the larger one. Type 1 with 2 and 1
  // sends noon two days ago to noon today, and the server drops today. Type 2 with 0 and 0 sends
  // noon yesterday to noon today, and the server drops yesterday.
  const { body } = await client.postJson("getStatement", {
    transaction_type: type,
    start_date: formatTime(getNoon(first) - (type === 2 ? day : 0)),
    end_date: formatTime(getNoon(last) + (type === 1 ? day : 0)),
  });
  return (body as { data: Data }).data;
};

const loadReport = async (client: TestClient, reportEntry: Record<string, unknown>, more = {}) => {
  const { body } = await client.postJson("player_report", {
    filter_date_start: String(reportEntry.strtime_date),
    filter_date_end: String(reportEntry.strtime_date_end),
    category: String(reportEntry.category_id),
    ticket_value: "",
    search_option: "ticket_id",
    win_lose_status: "0",
    rows: "50",
    ...more,
  });
  return (body as { data: Record<string, unknown> }).data;
};

test("the statement of bets only contains the chosen days, and its totals match the bets", async () => {
  const client = await server.logIn();
  const { transactions: lines } = await loadStatement(client, 1, 2, 1);
  const days = lines.map(({ date }) => String(date).slice(0, 10));
  // A set keeps the order of insertion, so this also checks that yesterday's lines come before
  // those of the previous day.
  expect([...new Set(days)]).toEqual([formatSiteDay(getNoon(1)), formatSiteDay(getNoon(2))]);
  for (const reportEntry of lines) {
    const { total_to, total_stake, total_win } = await loadReport(client, reportEntry);
    expect(Number(total_to)).toBeCloseTo(Number(reportEntry.turnover));
    // The report gives the stake as a negative number, so adding the payout yields the net result:
    // a lost stake of 5000 gives -5000 + 0.
    expect(Number(total_stake) + Number(total_win)).toBeCloseTo(Number(reportEntry.winlose));
  }
  const slots = lines.find(({ game_type }) => game_type === "Slots") ?? {};
  // The total counts all 66 matching bets although only 50 rows are sent.
  expect(await loadReport(client, slots)).toMatchObject({
    total_wager: 66,
    player_report_data: { length: 50 },
  });
  expect(
    await loadReport(client, slots, { search_option: "win_lose_status", win_lose_status: "1" }),
  ).toMatchObject({ total_wager: 11 });
});

test("a new transfer is the first entry in the statement of transactions", async () => {
  const client = await server.logIn();
  const before = await loadStatement(client, 2, 0, 0);
  await client.postJson("ajaxZUDTran", { amt: "5000.50" });
  const after = await loadStatement(client, 2, 0, 0);
  expect(after.transactions).toHaveLength(before.transactions.length + 1);
  expect(after.transactions[0]).toMatchObject({ transaction_type_name: "Transfer", amount: "5000.50" });
});

test("a player's statement contains today's bets, but not those of other players", async () => {
  const client = await server.logIn("newpass");
  expect((await loadStatement(client, 1, 30, 0)).transactions).toEqual([]);
  const { body } = await client.get("casino/golden-hall");
  const gameUrl = (body as { data: { launch_url: string } }).data.launch_url;
  // Swapping the game's name in the launch URL gives the address that places a bet. Plain fetch
  // adds nothing from the client's session.
  await fetch(gameUrl.replace(/golden-hall/, "spin"), { method: "POST" });
  expect((await loadStatement(client, 1, 0, 0)).transactions).toMatchObject([
    { game_type: "Casino", turnover: "5000.00", winlose: "-5000.00" },
  ]);
});
