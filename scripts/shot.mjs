// node scripts/shot.mjs OUT.png [options]: a picture of the client as a phone shows it.
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { parseArgs } from "node:util";
import { launchOptions, needChromium, noChromium } from "./chromium.mjs";
import { openPhone } from "./phone.mjs";
import { giveUp, prepare, project } from "./prepare.mjs";

const text = { type: "string" };
const { values: wish, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    template: text,
    theme: text,
    set: { type: "string", multiple: true, default: [] }, // NAME=VALUE of /site/demo
    login: text,
    page: text, // page key
    tap: { type: "string", multiple: true, default: [] }, // texts or names to tap, in turn
    width: { type: "string", default: "390" },
    height: { type: "string", default: "844" },
    address: text, // a running server in place of one of its own
  },
});
const [out] = positionals;
if (!out)
  giveUp("Which file? node scripts/shot.mjs OUT.png [--template yurel --theme 7 --login demo --page Promo]");

prepare();
if (!needChromium()) giveUp(noChromium);
const { chromium } = await import("playwright-core");

let server;
// Of its own, so that several pictures can be taken at once.
const cacheDir = mkdtempSync(join(tmpdir(), "client-shot-"));
if (!wish.address) {
  const { createServer } = await import("vite");
  server = await createServer({
    root: project,
    cacheDir,
    logLevel: "error",
    server: { host: "127.0.0.1", port: 0, hmr: false, watch: null },
  });
  await server.listen();
}
const address = wish.address ?? server.resolvedUrls.local[0];
const browser = await chromium.launch(launchOptions());
try {
  const settings = [...wish.set];
  if (wish.template) settings.push(`template=${wish.template}`);
  if (wish.theme) settings.push(`theme=${wish.theme}`);
  for (const setting of settings) await fetch(new URL(`/site/demo?${setting}`, address));

  const page = await openPhone(browser, address, {
    width: Number(wish.width),
    height: Number(wish.height),
    player: wish.login,
  });
  page.setDefaultTimeout(15_000);
  page.on("console", (message) => message.type() === "error" && console.error(message.text()));
  page.on("pageerror", (error) => console.error(error.message));
  await page.goto(address);
  await page
    .waitForFunction(() => performance.getEntriesByName("usable").length > 0)
    .catch(() => console.error("The client never got usable."));
  if (wish.page) {
    const known = await page.evaluate(async (key) => {
      const [{ goToPageKey }, { isPageKey }] = await Promise.all([
        import("/src/core/goToPageKey.ts"),
        import("/src/core/pages.ts"),
      ]);
      if (isPageKey(key)) goToPageKey(key);
      return isPageKey(key);
    }, wish.page);
    if (!known) console.error(`There is no page "${wish.page}".`);
  }
  for (const name of wish.tap) {
    await page.getByRole("button", { name }).or(page.getByText(name)).first().tap();
  }
  await page.waitForLoadState("networkidle").catch(() => {});
  // Entrance animations.
  await page.waitForTimeout(600);
  await page.screenshot({ path: out });
} catch (error) {
  console.error(error.message);
  process.exitCode = 1;
} finally {
  await browser.close();
  await server?.close();
  rmSync(cacheDir, { recursive: true, force: true });
}
process.exit();
