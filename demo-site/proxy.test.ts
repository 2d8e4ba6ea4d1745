// @vitest-environment node
import { createServer, type ViteDevServer } from "vite";
import { afterEach, beforeEach, expect, it } from "vitest";
import { proxyToSite } from "./proxy.ts";
import { TestClient } from "./testClient.ts";
import { startTestServer } from "./testServer.ts";

const server = startTestServer();
let proxy: ViteDevServer;
let proxyOrigin: string;

beforeEach(async () => {
  // Port 0 lets the operating system choose a free port, and `configFile: false` keeps the
  // project's own Vite configuration out of the test. The slash after the origin has no effect,
  // because `proxyToSite` reduces the URL to its origin.
  proxy = await createServer({
    configFile: false,
    logLevel: "silent",
    plugins: [proxyToSite(`${server.origin}/`)],
    optimizeDeps: { noDiscovery: true },
    server: { host: "127.0.0.1", port: 0, watch: null },
  });
  await proxy.listen();
  // The URLs are known only once the server listens. If there is none, `new URL("")` throws and
  // the set-up fails.
  proxyOrigin = new URL(proxy.resolvedUrls?.local[0] ?? "").origin;
});
afterEach(() => proxy.close());

it("the proxy replaces the site's origin with its own origin in the configuration", async () => {
  const record = "/site/config/update/demo.json";
  const direct = await (await fetch(server.origin + record)).text();
  const proxied = await (await fetch(proxyOrigin + record)).text();
  // Without this check, the next one would also pass for a proxy that replaces nothing, if the
  // record didn't contain the origin.
  expect(direct).toContain(server.origin);
  expect(proxied).toBe(direct.replaceAll(server.origin, proxyOrigin));
});

it("the proxy replaces the site's origin with its own origin in the URL of a payment page", async () => {
  const client = new TestClient(proxyOrigin);
  await client.logIn("demo");
  const fields = { gateway_method: "coin2pay", method: "8", promo_event: "0", termcondition: "on" };
  const { body } = await client.postJson("gatewaystore", fields);
  const { pg_url } = (body as { data: { pg_url: string } }).data;
  // The slashes in the URL may still be escaped after the JSON was parsed, so the backslashes are
  // removed before the comparison.
  expect(pg_url.replaceAll("\\", "")).toContain(`${proxyOrigin}/site/pay/`);
  // The session has to survive the rewritten response.
  expect((await client.get("getBal")).status).toBe(200);
});

it("the proxy forwards sessions and notifications", async () => {
  const client = new TestClient(proxyOrigin);
  expect((await client.logIn("demo")).body).toMatchObject({ s: "s" });
  expect((await client.get("getBal")).body).toEqual({ data: "1,250,000.50" });

  const [demo] = server.site.accounts;
  if (!demo) throw new Error("The site has no player");
  const connection = client.connectNotifications();
  const channel = connection.subscribe(`private-notification-${demo.id}`);
  // Channels don't repeat earlier events, so the test waits for the subscription before it
  // triggers the notification. The listener for the notification is also bound before that.
  await new Promise((resolve) => channel.bind("pusher:subscription_succeeded", resolve));
  const notification = new Promise((resolve) => channel.bind("player-notification", resolve));
  server.site.notifications.notify(demo, 1, "Your deposit has arrived");
  expect(await notification).toMatchObject({ message: "Your deposit has arrived" });
  connection.disconnect();
});
