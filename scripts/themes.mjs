// npm run themes [TEMPLATE]: saves screenshots of all themes in shots/.
import { chromiumMissing, ensureChromium, getLaunchOptions } from "./chromium.mjs";
import { exitWithError, prepare, project } from "./prepare.mjs";

prepare();
if (!ensureChromium()) exitWithError(chromiumMissing);

/**
 * These two are imported dynamically because static imports would be evaluated before `prepare()`
 * and the browser check above.
 */
const { createServer, runnerImport } = await import("vite");
const { chromium } = await import("playwright-core");

/**
 * Loads the TypeScript module through Vite, so that the list of templates comes from the client's
 * own code. It is needed before the server starts, to reject an unknown name early.
 */
const { module } = await runnerImport("./src/theme/resolveTheme.ts", { root: project, configFile: false });
const [onlyTemplate] = process.argv.slice(2);
if (onlyTemplate && !module.templateNames.includes(onlyTemplate)) {
  exitWithError(`Unknown template "${onlyTemplate}". Choose one of: ${module.templateNames.join(", ")}`);
}

/**
 * Port 0 lets the system pick a free port, so the address is only known from `resolvedUrls` after
 * `listen()`. Without hot reloading and watching, an edited file can't reload the page during a
 * screenshot.
 */
const server = await createServer({
  root: project,
  logLevel: "error",
  server: { host: "127.0.0.1", port: 0, hmr: false, watch: null },
});
await server.listen();
const browser = await chromium.launch(getLaunchOptions());
try {
  const page = await browser.newPage({ viewport: { width: 8 * 368, height: 1200 } });
  page.setDefaultTimeout(120_000);
  for (const template of onlyTemplate ? [onlyTemplate] : module.templateNames) {
    await page.goto(`${server.resolvedUrls.local[0]}themes.html?template=${template}`);
    // The first frame is the page itself, so `slice(1)` leaves the embedded frames.
    for (const frame of page.frames().slice(1)) await frame.waitForSelector("[data-ready]");
    await page.waitForTimeout(500); // Waits for background images, because they have no load event.
    const path = `shots/themes-${template}.png`;
    await page.screenshot({ path: `${project}/${path}`, fullPage: true });
    console.log(path);
  }
} finally {
  await browser.close();
  await server.close();
}
process.exit();
