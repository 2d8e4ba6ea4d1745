import { readFileSync } from "node:fs";
import { resolve } from "node:path";
import { gzipSync } from "node:zlib";
import { openPhone } from "./phone.mjs";

/** Delay in milliseconds, speed in kbit/s, and how much slower than this machine the phone is. */
export const networks = {
  "Slow phone": { slower: 4 },
  "Slow mobile network": { delay: 150, speed: 1600, slower: 4 },
  "Bad network": { delay: 400, speed: 400, slower: 6 },
};

/**
 * Sends the files of a build packed, as servers do.
 * @returns {import("vite").Plugin}
 */
export const packed = () => ({
  name: "packed",
  configurePreviewServer({ middlewares, config }) {
    /** @type {Map<string, Buffer>} */
    const files = new Map();
    const types = { js: "text/javascript", css: "text/css" };
    middlewares.use(({ url = "" }, reply, next) => {
      const ending = /^\/assets\/.*\.(js|css)$/.exec(url)?.[1];
      if (!ending) return next();
      const file =
        files.get(url) ?? gzipSync(readFileSync(resolve(config.root, config.build.outDir, `.${url}`)));
      files.set(url, file);
      reply.setHeader("content-type", types[ending]);
      reply.setHeader("content-encoding", "gzip");
      reply.setHeader("cache-control", "max-age=31536000, immutable");
      reply.end(file);
    });
  },
});

/**
 * A first visit, with nothing cached, and one after it: milliseconds until something is painted and until the page
 * can be used, less the splash's second, and the scripts that it took.
 * @param {import("playwright-core").Browser} browser
 * @param {string} address
 * @param {{ delay?: number, speed?: number, slower: number }} network
 */
export async function visitTwice(browser, address, { delay = 0, speed, slower }) {
  let page = await openPhone(browser, address);
  const context = page.context();
  const visits = [];
  while (visits.length < 2) {
    // Not before the first one is done: a page behind another one is drawn once a second.
    if (visits.length > 0) page = await context.newPage();
    const devtools = await context.newCDPSession(page);
    await devtools.send("Emulation.setCPUThrottlingRate", { rate: slower });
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
        const at = (name) => performance.getEntriesByName(name)[0];
        const usable = at("usable").startTime;
        const scripts = performance
          .getEntriesByType("resource")
          .filter(({ name, startTime }) => /\.js$/.test(name) && startTime < usable)
          .map(({ name }) => new URL(name).pathname);
        return {
          painted: at("first-contentful-paint")?.startTime ?? usable,
          usable: usable - (at("splash wait")?.duration ?? 0),
          scripts: [...new Set(scripts)],
        };
      }),
    );
    await page.close();
  }
  await context.close();
  return visits;
}
