// @vitest-environment node
import { describe, expect, it } from "vitest";
import { TestClient } from "./testClient.ts";
import { startTestServer } from "./testServer.ts";

const server = startTestServer();

describe("sessions", () => {
  it("a wrong password is refused, and a player stays logged in until the logout", async () => {
    const client = new TestClient(server.origin);
    // This client hasn't logged in, so it gets the 401 that `requirePlayer` gives to guests.
    expect(await client.get("getBal")).toEqual({
      status: 401,
      body: { message: expect.stringContaining("silahkan masuk") },
    });
    expect((await client.logIn("demo", "wrong")).body).toEqual({
      s: "f",
      m: "Nama pengguna atau Kata Sandi salah!",
    });
    expect((await client.logIn("demo")).body).toMatchObject({ s: "s" });
    expect((await client.get("getBal")).body).toEqual({ data: "1,250,000.50" });
    await client.get("logout");
    expect((await client.get("profile")).status).toBe(401);
  });

  it("refuses a POST request with the CSRF token from before the login", async () => {
    const client = new TestClient(server.origin);
    await client.renewToken();
    const { token } = client;
    await client.logIn("demo");
    // The login has changed the token, so the client is given the old one again. The session
    // itself is that of a logged-in player, yet the answer is 419, because the token is checked
    // before the endpoint runs.
    client.token = token;
    expect(await client.postJson("pusher/auth", {})).toEqual({
      status: 419,
      body: { message: "CSRF token mismatch." },
    });
  });

  it("refuses requests without the site's keys, except the connection test", async () => {
    expect((await fetch(`${server.origin}/site/api/getCommonViewData`)).status).toBe(403);
    expect((await fetch(`${server.origin}/site/api/`, { method: "HEAD" })).status).toBe(204);
  });
});

it("simulated network errors: a transfer with a damaged response is carried out, and a lost response closes the connection", async () => {
  const client = await server.logIn();
  // One setting can name several paths, separated by commas.
  server.site.settings.garbage = "getBal,transfertoZUD";
  server.site.settings.lost = "profile";
  const transfer = { mainwallet_amount: 1_250_000.5, transfer_amount: 50_000 };
  expect((await client.postJson("transfertoZUD", transfer)).body).toContain("Bad Gateway");
  // Node's `fetch` reports "terminated" if the connection breaks off while the body is being read.
  await expect(client.get("profile")).rejects.toThrow("terminated");
  // Looks at the wallets directly, as `getBal` would respond with a web page here. The transfer
  // took 50,000 from 1,250,000.50, which leaves 1,200,000.50.
  expect(server.site.accounts[0]?.wallets).toMatchObject({ main: 1_200_000.5, zud: 125_000 });
});

describe("notifications", () => {
  it("players get their own notifications, and can't subscribe to the notifications of other players", async () => {
    const channels = (await server.logIn()).connectNotifications();
    const demo = server.site.accounts[0];
    if (!demo) throw new Error("no player");
    const ownChannel = channels.subscribe(`private-notification-${demo.id}`);
    const otherChannel = channels.subscribe("private-notification-64f1c0de0000000000000099");
    // Listens before the first `await`, so that a refusal which arrives while the test waits for
    // the other channel isn't missed.
    const refusal = new Promise((resolve) => otherChannel.bind("pusher:subscription_error", resolve));
    // The notification must not be sent before the subscription is confirmed, or the channel might
    // not receive it and the test would wait in vain.
    await new Promise((resolve) => ownChannel.bind("pusher:subscription_succeeded", resolve));
    const notification = new Promise((resolve) => ownChannel.bind("player-notification", resolve));
    server.site.notifications.notify(demo, 1, "Your deposit has arrived");
    expect(await notification).toMatchObject({ message: "Your deposit has arrived", notification_status: 1 });
    expect(await refusal).toMatchObject({ error: "403" });
    channels.disconnect();
  });
});
