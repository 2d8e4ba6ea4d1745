// @vitest-environment node
import { expect, it, vi } from "vitest";
import { decide, decideSoon, recordMovement } from "./money.ts";
import { withSite } from "./withSite.ts";

const running = withSite();

const demo = () => {
  const [player] = running.site.accounts;
  if (!player) throw new Error("no player");
  return player;
};

it.each([
  ["a deposit", { to: "main" }, 1000, 1100, 1000],
  ["a withdrawal", { from: "main" }, 900, 900, 1000],
  ["a transfer", { from: "main", to: "idn" }, 900, 900, 1000],
] as const)("%s moves the balance once, when it is due", (_, way, waiting, confirmed, rejected) => {
  for (const [refusal, after] of [
    [undefined, confirmed],
    ["No", rejected],
  ] as const) {
    const player = demo();
    player.wallets.main = 1000;
    const movement = recordMovement(running.site, player, { amount: 100, method: "Bank", ...way });
    expect(player.wallets.main).toBe(waiting);
    decide(running.site, movement, refusal);
    decide(running.site, movement, refusal);
    expect(player.wallets.main).toBe(after);
  }
  expect(demo().wallets.idn).toBe("to" in way && way.to === "idn" ? 100 : 0);
});

it("decides what waits as the settings say, and forgets it after a fresh start", async () => {
  const { site } = running;
  Object.assign(site.settings, { settle: "0.01", decision: "reject" });
  const refused = recordMovement(site, demo(), { amount: 100, method: "Bank", from: "main" });
  decideSoon(site, refused);
  await vi.waitFor(() => expect(refused).toMatchObject({ status: "rejected", reason: expect.any(String) }));

  const forgotten = recordMovement(site, demo(), { amount: 100, method: "Bank", to: "main" });
  site.reset();
  decide(site, forgotten);
  expect((await (await running.loggedIn()).get("getBal")).body).toEqual({ data: "1,250,000.50" });
});
