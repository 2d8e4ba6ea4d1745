// node scripts/shot.mjs OUT.png [options]: takes a screenshot of the client at phone size.
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { parseArgs } from "node:util";
import { chromiumMissing, ensureChromium, getLaunchOptions } from "./chromium.mjs";
import { openPhone } from "./phone.mjs";
import { exitWithError, prepare, project } from "./prepare.mjs";

const string = { type: "string" };
const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    template: string,
    theme: string,
    set: { type: "string", multiple: true, default: [] }, // NAME=VALUE, as in /site/demo
    login: string,
    page: string, // page key
    tap: { type: "string", multiple: true, default: [] }, // texts or names of elements to tap, in this order
    width: { type: "string", default: "390" },
    height: { type: "string", default: "844" },
    address: string, // URL of a running server; by default, one is started
  },
});
const [out] = positionals;
if (!out)
  exitWithError(
    "Usage: node scripts/shot.mjs OUT.png [--template yurel --theme 7 --login demo --page Promo]",
  );

// Has to run before the dynamic imports of `playwright-core` and `vite` below, because it may be
// what installs them. Static imports would be resolved before this call.
prepare();
if (!ensureChromium()) exitWithError(chromiumMissing);
const { chromium } = await import("playwright-core");

let server;
// A separate cache, so that several screenshots can be taken at the same time.
const cacheDir = mkdtempSync(join(tmpdir(), "client-shot-"));
if (!options.address) {
  const { createServer } = await import("vite");
  // Port 0 lets the system choose a free port, so parallel runs don't collide. The actual address
  // is read from `resolvedUrls` after `listen()`.
  server = await createServer({
    root: project,
    cacheDir,
    logLevel: "error",
    server: { host: "127.0.0.1", port: 0, hmr: false, watch: null },
  });
  await server.listen();
}
const address = options.address ?? server.resolvedUrls.local[0];
const browser = await chromium.launch(getLaunchOptions());
try {
  // `--set a=b --theme 7` requests `/site/demo?a=b`, then `/site/demo?theme=7`, one after the
  // other and before the page opens. Values aren't encoded, so an `&` starts another parameter.
  const settings = [...options.set];
  if (options.template) settings.push(`template=${options.template}`);
  if (options.theme) settings.push(`theme=${options.theme}`);
  for (const setting of settings) await fetch(new URL(`/site/demo?${setting}`, address));

  const page = await openPhone(browser, address, {
    width: Number(options.width),
    height: Number(options.height),
    player: options.login,
  });
  page.setDefaultTimeout(15_000);
  // Both listeners are added before `goto`, so that errors during loading are printed too.
  page.on("console", (message) => message.type() === "error" && console.error(message.text()));
  page.on("pageerror", (error) => console.error(error.message));
  await page.goto(address);
  // A timeout is only reported, so the screenshot still shows how far the client got.
  await page
    .waitForFunction(() => performance.getEntriesByName("usable").length > 0)
    .catch(() => console.error("The client didn't finish loading."));
  if (options.page) {
    // This function runs in the browser, so the key is passed as an argument. The imports are
    // source paths, which the server at `address` must serve.
    const known = await page.evaluate(async (key) => {
      const [{ goToPageKey }, { isPageKey }] = await Promise.all([
        import("/src/core/goToPageKey.ts"),
        import("/src/core/pages.ts"),
      ]);
      if (isPageKey(key)) goToPageKey(key);
      return isPageKey(key);
    }, options.page);
    if (!known) console.error(`Unknown page "${options.page}".`);
  }
  for (const name of options.tap) {
    // Takes the first match in the document. If nothing matches within 15 seconds, the error skips
    // the remaining taps and the screenshot.
    await page.getByRole("button", { name }).or(page.getByText(name)).first().tap();
  }
  await page.waitForLoadState("networkidle").catch(() => {});
  // Waits for entrance animations.
  await page.waitForTimeout(600);
  await page.screenshot({ path: out });
} catch (error) {
  console.error(error.message);
  // Calling `process.exit` here would skip the cleanup in `finally`.
  process.exitCode = 1;
} finally {
  await browser.close();
  await server?.close();
  rmSync(cacheDir, { recursive: true, force: true });
}
// Without an argument, this keeps the exit code set above.
process.exit();
