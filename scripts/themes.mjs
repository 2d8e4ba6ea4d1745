// npm run themes [TEMPLATE]: pictures of all themes in shots/, to look at side by side.
import { launchOptions, needChromium, noChromium } from "./chromium.mjs";
import { giveUp, prepare, project } from "./prepare.mjs";

prepare();
if (!needChromium()) giveUp(noChromium);

const { createServer, runnerImport } = await import("vite");
const { chromium } = await import("playwright-core");

const { module } = await runnerImport("./src/theme/chooseTable.ts", { root: project, configFile: false });
const [wish] = process.argv.slice(2);
if (wish && !module.templateNames.includes(wish)) {
  giveUp(`Which template? One of ${module.templateNames.join(", ")}.`);
}

const server = await createServer({
  root: project,
  logLevel: "error",
  server: { host: "127.0.0.1", port: 0, hmr: false, watch: null },
});
await server.listen();
const browser = await chromium.launch(launchOptions());
try {
  const page = await browser.newPage({ viewport: { width: 8 * 368, height: 1200 } });
  page.setDefaultTimeout(120_000);
  for (const template of wish ? [wish] : module.templateNames) {
    await page.goto(`${server.resolvedUrls.local[0]}themes.html?template=${template}`);
    for (const frame of page.frames().slice(1)) await frame.waitForSelector("[data-ready]");
    await page.waitForTimeout(500); // Background pictures tell nobody when they are there.
    const path = `shots/themes-${template}.png`;
    await page.screenshot({ path: `${project}/${path}`, fullPage: true });
    console.log(path);
  }
} finally {
  await browser.close();
  await server.close();
}
process.exit();
