// @vitest-environment node
import { expect, it } from "vitest";
import { startTestServer } from "./testServer.ts";

const server = startTestServer();

/**
 * A shortcut carries one of the two codes, so both are optional.
 */
type Shortcut = { category_slug: string; game_code?: string; provider_code?: string };
type Home = {
  data: { hotGames: object; newGames: Shortcut[]; recommended_games: Shortcut[]; last_deposits: object[] };
};
type Common = { games_data: Record<string, Record<string, { game_code: string; brand_slug: string }>> };

it("the home page lists the newest deposit first, with a masked user name", async () => {
  const player = await server.logIn();
  // The deposit is made through the site's own URL, outside the player's client, and has to show
  // up in the next home view.
  await fetch(`${server.origin}/site/demo?deposit=250000`);
  const { last_deposits } = ((await player.get("getHomeView")).body as Home).data;
  expect(last_deposits[0]).toMatchObject({ user_fund_accname: "de***o", amount: 250_000 });
  expect((await player.get("getBal")).body).toEqual({ data: "1,500,000.50" });
});

it("every shortcut leads to a game in the catalogue", async () => {
  const player = await server.logIn();
  const { data } = (await player.get("getHomeView")).body as Home;
  const { games_data } = (await player.get("getCommonViewData")).body as Common;
  // Hot games arrive as an object with numbers as keys, unlike the other two lists, which are
  // arrays.
  const shortcuts = [...Object.values(data.hotGames), ...data.newGames, ...data.recommended_games];
  const unknownShortcuts = shortcuts.filter(({ category_slug, game_code, provider_code }: Shortcut) => {
    const code = game_code ?? provider_code ?? "";
    const games = Object.values(games_data[category_slug] ?? {});
    return !games.some((game) => game.game_code === code || code.includes(game.brand_slug));
  });
  expect(unknownShortcuts).toEqual([]);
});

it("refuses a second request for the jackpot within ten seconds, and increases the jackpot after a bet", async () => {
  const player = await server.logIn();
  const before = (await player.postJson("getPokerJackpotAmt")).body;
  expect(before).toEqual(expect.any(Number));
  expect((await player.postJson("getPokerJackpotAmt")).body).toEqual({
    message: "Too Many Requests,Please Slow Down",
  });
  // Adding a bet straight to the server's shared state stands for a player's bet. The second
  // reading needs another player, because the first one is still held back by the limit.
  server.site.bets.push(...server.site.bets.slice(0, 1));
  const other = await server.logIn("newpass");
  expect((await other.postJson("getPokerJackpotAmt")).body).toBeGreaterThan(before as number);
});
