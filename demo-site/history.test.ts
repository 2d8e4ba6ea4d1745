// @vitest-environment node
import { expect, test } from "vitest";
import { siteDay, startOfDay } from "./siteDays.ts";
import type { SiteVisitor } from "./visitor.ts";
import { withSite } from "./withSite.ts";

const running = withSite();
const day = 24 * 60 * 60 * 1000;
const noon = (daysAgo: number) => startOfDay(Date.now(), daysAgo) + day / 2;
const written = (at: number) => new Date(at).toISOString().replace("T", " ");

type Data = { transactions: Record<string, unknown>[] } & Record<string, unknown>;

/** Sends a period as the client does: with a day more behind or before it. */
const statement = async (visitor: SiteVisitor, type: 1 | 2, first: number, last: number) => {
  const { body } = await visitor.postJson("getStatement", {
    transaction_type: type,
    start_date: written(noon(first) - (type === 2 ? day : 0)),
    end_date: written(noon(last) + (type === 1 ? day : 0)),
  });
  return (body as { data: Data }).data;
};

const report = async (visitor: SiteVisitor, line: Record<string, unknown>, more = {}) => {
  const { body } = await visitor.postJson("player_report", {
    filter_date_start: String(line.strtime_date),
    filter_date_end: String(line.strtime_date_end),
    category: String(line.category_id),
    ticket_value: "",
    search_option: "ticket_id",
    win_lose_status: "0",
    rows: "50",
    ...more,
  });
  return (body as { data: Record<string, unknown> }).data;
};

test("a statement holds its days and no other, and each line agrees with its bets", async () => {
  const visitor = await running.loggedIn();
  const { transactions: lines } = await statement(visitor, 1, 2, 1);
  const days = lines.map(({ date }) => String(date).slice(0, 10));
  expect([...new Set(days)]).toEqual([siteDay(noon(1)), siteDay(noon(2))]);
  for (const line of lines) {
    const { total_to, total_stake, total_win } = await report(visitor, line);
    expect(Number(total_to)).toBeCloseTo(Number(line.turnover));
    expect(Number(total_stake) + Number(total_win)).toBeCloseTo(Number(line.winlose));
  }
  const slots = lines.find(({ game_type }) => game_type === "Slots") ?? {};
  expect(await report(visitor, slots)).toMatchObject({ total_wager: 66, player_report_data: { length: 50 } });
  expect(
    await report(visitor, slots, { search_option: "win_lose_status", win_lose_status: "1" }),
  ).toMatchObject({ total_wager: 11 });

  const before = await statement(visitor, 2, 0, 0);
  await visitor.postJson("ajaxZUDTran", { amt: "5000.50" });
  const after = await statement(visitor, 2, 0, 0);
  expect(after.transactions).toHaveLength(before.transactions.length + 1);
  expect(after.transactions[0]).toMatchObject({ transaction_type_name: "Transfer", amount: "5000.50" });
});

test("what was played today stands in the statement, and nobody else sees it", async () => {
  const visitor = await running.loggedIn("newpass");
  expect((await statement(visitor, 1, 30, 0)).transactions).toEqual([]);
  const { body } = await visitor.get("casino/golden-hall");
  const address = (body as { data: { launch_url: string } }).data.launch_url;
  await fetch(address.replace(/golden-hall/, "spin"), { method: "POST" });
  expect((await statement(visitor, 1, 0, 0)).transactions).toMatchObject([
    { game_type: "Casino", turnover: "5000.00", winlose: "-5000.00" },
  ]);
});
