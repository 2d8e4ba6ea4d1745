// @vitest-environment node
import { describe, expect, it } from "vitest";
import { SiteVisitor } from "./visitor.ts";
import { withSite } from "./withSite.ts";

const running = withSite();

describe("sessions", () => {
  it("knows a player from his login to his logout", async () => {
    const visitor = new SiteVisitor(running.address);
    expect(await visitor.get("getBal")).toEqual({
      status: 401,
      body: { message: expect.stringContaining("silahkan masuk") },
    });
    expect((await visitor.logIn("demo", "wrong")).body).toEqual({
      s: "f",
      m: "Nama pengguna atau Kata Sandi salah!",
    });
    expect((await visitor.logIn("demo")).body).toMatchObject({ s: "s" });
    expect((await visitor.get("getBal")).body).toEqual({ data: "1,250,000.50" });
    await visitor.get("logout");
    expect((await visitor.get("profile")).status).toBe(401);
  });

  it("refuses a POST with the token of before the login", async () => {
    const visitor = new SiteVisitor(running.address);
    await visitor.renewToken();
    const { token } = visitor;
    await visitor.logIn("demo");
    visitor.token = token;
    expect(await visitor.postJson("pusher/auth", {})).toEqual({
      status: 419,
      body: { message: "CSRF token mismatch." },
    });
  });

  it("answers only those who know the site's keys", async () => {
    expect((await fetch(`${running.address}/site/api/getCommonViewData`)).status).toBe(403);
    expect((await fetch(`${running.address}/site/api/`, { method: "HEAD" })).status).toBe(204);
  });
});

it("does as it is asked although its answer is spoilt", async () => {
  const visitor = await running.loggedIn();
  running.site.settings.garbage = "getBal,transfertoZUD";
  running.site.settings.lost = "profile";
  const transfer = { mainwallet_amount: 1_250_000.5, transfer_amount: 50_000 };
  expect((await visitor.postJson("transfertoZUD", transfer)).body).toContain("Bad Gateway");
  await expect(visitor.get("profile")).rejects.toThrow("terminated");
  expect(running.site.accounts[0]?.wallets).toMatchObject({ main: 1_200_000.5, zud: 125_000 });
});

describe("notices", () => {
  it("reach their own player and nobody else", async () => {
    const channels = (await running.loggedIn()).listen();
    const demo = running.site.accounts[0];
    if (!demo) throw new Error("no player");
    const own = channels.subscribe(`private-notification-${demo.id}`);
    const foreign = channels.subscribe("private-notification-64f1c0de0000000000000099");
    const refused = new Promise((resolve) => foreign.bind("pusher:subscription_error", resolve));
    await new Promise((resolve) => own.bind("pusher:subscription_succeeded", resolve));
    const notice = new Promise((resolve) => own.bind("player-notification", resolve));
    running.site.notices.notify(demo, 1, "Your deposit has arrived");
    expect(await notice).toMatchObject({ message: "Your deposit has arrived", notification_status: 1 });
    expect(await refused).toMatchObject({ error: "403" });
    channels.disconnect();
  });
});
