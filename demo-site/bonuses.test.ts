// @vitest-environment node
import { expect, it } from "vitest";
import { catalogue } from "./catalogue.ts";
import { startPlay } from "./gamePage.ts";
import { withSite } from "./withSite.ts";

const running = withSite();

it("gives a bonus once, and moves it with each bet", async () => {
  const visitor = await running.loggedIn();
  const check = async (bonus_code: string) =>
    (await visitor.postJson("checkBonusEvent", { bonus_code })).body as {
      data: { message: string; data?: { bonus_id: string } };
    };
  expect((await check("NOTHING")).data).toEqual({ status: 0, message: "There is no such bonus code." });
  const { bonus_id } = (await check("welcome10")).data.data ?? {};
  const apply = () => visitor.postJson("applyBonusEvent", { bonus_id });
  const replies = await Promise.all([apply(), apply()]);
  expect(replies.map(({ body }) => (body as { data: { status: number } }).data.status)).toEqual([1, 0]);
  expect((await visitor.get("getBal")).body).toEqual({ data: "1,300,000.50" });
  expect((await check("WELCOME10")).data.message).not.toBe("Success");

  const [game] = catalogue.slots ?? [];
  if (!game) throw new Error("no game");
  const play = startPlay(running.site, "dice", game, running.site.accounts[0]);
  await fetch(`${running.address}/site/game/spin?token=${encodeURIComponent(play.token)}`, {
    method: "POST",
  });
  expect((await visitor.get("ajaxmyBonus")).body).toMatchObject({
    data: { myBonus: { data: { reached_turnover: "5,000", reached_turnover_progress_percent: "2.00" } } },
  });
});
