// npm run bench: how heavy the client's start is, beside that of an empty React page, and how its longest list answers.
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { measureLobby } from "./benchLobby.mjs";
import { launchOptions, needChromium, noChromium } from "./chromium.mjs";
import { openPhone } from "./phone.mjs";
import { giveUp, prepare, project } from "./prepare.mjs";

prepare();
if (!needChromium()) giveUp(noChromium);

const [{ build, preview }, { chromium }] = await Promise.all([import("vite"), import("playwright-core")]);
const rounds = 5;
const folder = mkdtempSync(join(tmpdir(), "client-bench-"));
const servers = [];

/** Both pages are built and served alike. */
async function serve(name, root) {
  const settings = {
    root,
    configFile: join(project, "vite.config.ts"),
    logLevel: "warn",
    build: { outDir: join(folder, name), emptyOutDir: true },
    preview: { host: "127.0.0.1", port: 0 },
  };
  await build(settings);
  const server = await preview(settings);
  servers.push(server);
  return { address: server.resolvedUrls.local[0], files: settings.build.outDir, times: [] };
}

/** A first visit on a slow phone: nothing cached, a quarter of this machine's speed. */
async function visit(browser, { address }) {
  const page = await openPhone(browser, address);
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  await page.goto(address);
  await page.waitForFunction(() => performance.getEntriesByName("usable").length > 0);
  const result = await page.evaluate(() => {
    const usable = performance.getEntriesByName("usable")[0].startTime;
    const waited = performance.getEntriesByName("splash wait")[0]?.duration ?? 0;
    const scripts = performance
      .getEntriesByType("resource")
      .filter(({ name, startTime }) => /\.js$/.test(name) && startTime < usable)
      .map(({ name }) => new URL(name).pathname);
    return { time: usable - waited, scripts: [...new Set(scripts)] };
  });
  await page.context().close();
  return result;
}

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

const browser = await chromium.launch(launchOptions());
try {
  const client = await serve("client", project);
  const empty = await serve("empty", join(project, "bench"));
  let scripts = [];
  for (let round = 0; round < rounds; round++) {
    for (const site of [client, empty]) {
      const result = await visit(browser, site);
      site.times.push(result.time);
      if (site === client) scripts = result.scripts;
    }
  }
  const bytes = scripts
    .map((path) => gzipSync(readFileSync(join(client.files, path))).length)
    .reduce((sum, size) => sum + size, 0);
  const [clientTime, emptyTime] = [median(client.times), median(empty.times)];
  const figures = [
    ["JavaScript until usable, gzip", `${(bytes / 1024).toFixed(1)} KB`],
    ["Client usable after", `${clientTime.toFixed(0)} ms`],
    ["Empty React page", `${emptyTime.toFixed(0)} ms`],
    ["Ratio", (clientTime / emptyTime).toFixed(2)],
  ];
  const { letters, longestTask } = await measureLobby(browser, client.address);
  const answers = [
    ["Lobby: key to letter, median", median(letters)],
    ["Lobby: longest task in scrolling", longestTask],
  ];
  for (const [name, time] of answers) {
    const tooSlow = time > 50;
    figures.push([name, `${time.toFixed(0)} ms${tooSlow ? ", above 50" : ""}`]);
    if (tooSlow) process.exitCode = 1;
  }
  for (const [name, value] of figures) console.log(`${name.padEnd(34)}${value.padStart(10)}`);
} finally {
  await browser.close();
  await Promise.all(servers.map((server) => server.close()));
  rmSync(folder, { recursive: true, force: true });
}
