// @vitest-environment node
import { expect, it } from "vitest";
import { catalogue } from "./catalogue.ts";
import { startGameSession } from "./gamePage.ts";
import { startTestServer } from "./testServer.ts";

const server = startTestServer();

it("gives the bonus of a code only once, and counts bets towards its turnover", async () => {
  const client = await server.logIn();
  const checkCode = async (bonus_code: string) =>
    (await client.postJson("checkBonusEvent", { bonus_code })).body as {
      data: { message: string; data?: { bonus_id: string } };
    };
  expect((await checkCode("NOTHING")).data).toEqual({ status: 0, message: "There is no such bonus code." });
  // A code typed in lower case is found too, because the endpoint trims the text and converts it
  // to upper case.
  const { bonus_id } = (await checkCode("welcome10")).data.data ?? {};
  const applyBonus = () => client.postJson("applyBonusEvent", { bonus_id });
  // Both requests are under way at the same time. Whichever is handled second must find the bonus
  // already running and get status 0.
  const responses = await Promise.all([applyBonus(), applyBonus()]);
  expect(responses.map(({ body }) => (body as { data: { status: number } }).data.status)).toEqual([1, 0]);
  // The credit of 50,000 is in the balance once. A second credit would make it 1,350,000.50.
  expect((await client.get("getBal")).body).toEqual({ data: "1,300,000.50" });
  expect((await checkCode("WELCOME10")).data.message).not.toBe("Success");

  const [game] = catalogue.slots ?? [];
  if (!game) throw new Error("no game");
  const gameSession = startGameSession(server.site, "dice", game, server.site.accounts[0]);
  await fetch(`${server.origin}/site/game/spin?token=${encodeURIComponent(gameSession.token)}`, {
    method: "POST",
  });
  // The target is 50,000 times 5, which is 250,000, so the 5,000 of the single spin is 2.00
  // percent of it.
  expect((await client.get("ajaxmyBonus")).body).toMatchObject({
    data: { myBonus: { data: { reached_turnover: "5,000", reached_turnover_progress_percent: "2.00" } } },
  });
});
