// @vitest-environment node
import { createServer, type ViteDevServer } from "vite";
import { afterEach, beforeEach, expect, it } from "vitest";
import { anotherSite } from "./proxy.ts";
import { SiteVisitor } from "./visitor.ts";
import { withSite } from "./withSite.ts";

const running = withSite();
let proxy: ViteDevServer;
let address: string;

beforeEach(async () => {
  proxy = await createServer({
    configFile: false,
    logLevel: "silent",
    plugins: [anotherSite(`${running.address}/`)],
    optimizeDeps: { noDiscovery: true },
    server: { host: "127.0.0.1", port: 0, watch: null },
  });
  await proxy.listen();
  address = new URL(proxy.resolvedUrls?.local[0] ?? "").origin;
});
afterEach(() => proxy.close());

it("puts the page's own address into the configuration", async () => {
  const record = "/site/config/update/demo.json";
  const direct = await (await fetch(running.address + record)).text();
  const passedOn = await (await fetch(address + record)).text();
  expect(direct).toContain(running.address);
  expect(passedOn).toBe(direct.replaceAll(running.address, address));
});

it("leads to a payment through itself", async () => {
  const visitor = new SiteVisitor(address);
  await visitor.logIn("demo");
  const fields = { gateway_method: "coin2pay", method: "8", promo_event: "0", termcondition: "on" };
  const { body } = await visitor.postJson("gatewaystore", fields);
  const { pg_url } = (body as { data: { pg_url: string } }).data;
  expect(pg_url.replaceAll("\\", "")).toContain(`${address}/site/pay/`);
  expect((await visitor.get("getBal")).status).toBe(200);
});

it("passes on sessions and notices", async () => {
  const visitor = new SiteVisitor(address);
  expect((await visitor.logIn("demo")).body).toMatchObject({ s: "s" });
  expect((await visitor.get("getBal")).body).toEqual({ data: "1,250,000.50" });

  const [demo] = running.site.accounts;
  if (!demo) throw new Error("The site has no player");
  const notices = visitor.listen();
  const channel = notices.subscribe(`private-notification-${demo.id}`);
  await new Promise((resolve) => channel.bind("pusher:subscription_succeeded", resolve));
  const notice = new Promise((resolve) => channel.bind("player-notification", resolve));
  running.site.notices.notify(demo, 1, "Your deposit has arrived");
  expect(await notice).toMatchObject({ message: "Your deposit has arrived" });
  notices.disconnect();
});
