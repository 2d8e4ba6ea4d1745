import { readFileSync } from "node:fs";
import { resolve } from "node:path";
import { gzipSync } from "node:zlib";
import { openPhone } from "./phone.mjs";

/** Latency in milliseconds, speed in kbit/s, and the phone's slowdown compared to this machine. */
export const networks = {
  "Slow phone": { cpuSlowdown: 4 },
  "Slow mobile network": { delay: 150, speed: 1600, cpuSlowdown: 4 },
  "Bad network": { delay: 400, speed: 400, cpuSlowdown: 6 },
};

/**
 * Serves scripts and stylesheets of a build compressed, as web servers do.
 * @returns {import("vite").Plugin}
 */
export const gzipAssets = () => ({
  name: "gzip-assets",
  configurePreviewServer({ middlewares, config }) {
    /** @type {Map<string, Buffer>} */
    const files = new Map();
    const types = { js: "text/javascript", css: "text/css" };
    middlewares.use(({ url = "" }, response, next) => {
      const extension = /^\/assets\/.*\.(js|css)$/.exec(url)?.[1];
      if (!extension) return next();
      const file =
        files.get(url) ?? gzipSync(readFileSync(resolve(config.root, config.build.outDir, `.${url}`)));
      files.set(url, file);
      response.setHeader("content-type", types[extension]);
      response.setHeader("content-encoding", "gzip");
      response.setHeader("cache-control", "max-age=31536000, immutable");
      response.end(file);
    });
  },
});

/**
 * Measures a first visit with an empty cache, and a second visit with the cache of the first. Returns for each visit
 * the milliseconds until the first paint and until the page is usable, and the paths of the loaded scripts. The time
 * until the page is usable excludes the splash screen's minimum time.
 * @param {import("playwright-core").Browser} browser
 * @param {string} address
 * @param {{ delay?: number, speed?: number, cpuSlowdown: number }} network
 */
export async function measureVisits(browser, address, { delay = 0, speed, cpuSlowdown }) {
  let page = await openPhone(browser, address);
  const context = page.context();
  const visits = [];
  while (visits.length < 2) {
    // Opens the second page after the first one is closed, because browsers render background pages only once per
    // second.
    if (visits.length > 0) page = await context.newPage();
    const devtools = await context.newCDPSession(page);
    await devtools.send("Emulation.setCPUThrottlingRate", { rate: cpuSlowdown });
    if (speed) {
      await devtools.send("Network.enable");
      const throughput = (speed * 1000) / 8;
      await devtools.send("Network.emulateNetworkConditions", {
        offline: false,
        latency: delay,
        downloadThroughput: throughput,
        uploadThroughput: throughput,
      });
    }
    await page.goto(address, { waitUntil: "commit" });
    await page.waitForFunction(() => performance.getEntriesByName("usable").length > 0, undefined, {
      timeout: 90_000,
    });
    visits.push(
      await page.evaluate(() => {
        const getEntry = (name) => performance.getEntriesByName(name)[0];
        const usable = getEntry("usable").startTime;
        const scripts = performance
          .getEntriesByType("resource")
          .filter(({ name, startTime }) => /\.js$/.test(name) && startTime < usable)
          .map(({ name }) => new URL(name).pathname);
        return {
          painted: getEntry("first-contentful-paint")?.startTime ?? usable,
          usable: usable - (getEntry("splash wait")?.duration ?? 0),
          scripts: [...new Set(scripts)],
        };
      }),
    );
    await page.close();
  }
  await context.close();
  return visits;
}
