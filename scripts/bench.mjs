// npm run bench: compares the client's startup with an empty React page, and measures how fast the lobby responds.
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { measureLobby } from "./benchLobby.mjs";
import { gzipAssets, measureVisits, networks } from "./benchStart.mjs";
import { chromiumMissing, ensureChromium, getLaunchOptions } from "./chromium.mjs";
import { exitWithError, prepare, project } from "./prepare.mjs";

prepare();
if (!ensureChromium()) exitWithError(chromiumMissing);

/**
 * Loaded only after the preparation and the check for Chromium have succeeded.
 */
const [{ build, preview }, { chromium }] = await Promise.all([import("vite"), import("playwright-core")]);
const rounds = 5;
const folder = mkdtempSync(join(tmpdir(), "client-bench-"));
const servers = [];

/**
 * Builds a site into its own subfolder and serves it on a free port, since port 0 lets the system
 * choose. The server is added to `servers` at once, so that it's closed even if a later step
 * throws.
 */
async function serve(name, root, configFile) {
  const settings = {
    root,
    configFile,
    logLevel: "error",
    plugins: [gzipAssets()],
    build: { target: "es2022", outDir: join(folder, name), emptyOutDir: true },
    preview: { host: "127.0.0.1", port: 0 },
  };
  // In this mode, the settings in `.env.production.local` are ignored, so the client uses the demo site.
  await build({ ...settings, mode: "test" });
  const server = await preview(settings);
  servers.push(server);
  return { address: server.resolvedUrls.local[0], files: settings.build.outDir };
}

/**
 * Sorts a copy. With an even count, this is the upper of the two middle values: for 20 delays,
 * index 10.
 */
const getMedian = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

const browser = await chromium.launch(getLaunchOptions());
try {
  const client = await serve("client", project, join(project, "vite.config.ts"));
  const empty = await serve("empty", join(project, "bench"), false);
  // Turns off the welcome pop-up before the first visit, so that it isn't part of the measurement.
  await fetch(new URL("/site/demo?popup=none", client.address));
  const results = [];
  for (const [name, network] of Object.entries(networks)) {
    const visits = { client: [], empty: [] };
    for (let round = 0; round < rounds; round++) {
      // The two sites take turns, so that a slow phase of the machine affects both rather than
      // one.
      visits.client.push(await measureVisits(browser, client.address, network));
      visits.empty.push(await measureVisits(browser, empty.address, network));
    }
    // Uses the fastest visit, because other programs on this machine can only make a visit slower.
    const getFastest = (site, visit, metric) => Math.min(...visits[site].map((pair) => pair[visit][metric]));
    // The sizes don't depend on the network, so they are added only once, from the first visit of
    // the first round.
    if (results.length === 0) {
      const { scripts } = visits.client[0][0];
      // The paths come from the page's URLs and match files in the build folder. Each file is
      // compressed separately, like the responses of the server.
      const formatSize = (paths) =>
        `${(paths.reduce((sum, path) => sum + gzipSync(readFileSync(join(client.files, path))).length, 0) / 1024).toFixed(1)} KB`;
      results.push(
        ["JavaScript until usable, gzip", formatSize(scripts)],
        // This size grows if one of these chunks imports a component. Components should load later.
        [
          "    without React and components",
          formatSize(scripts.filter((path) => /\b(ahead|start)-/.test(path))),
        ],
      );
    }
    // The index selects the visit in each pair: 0 has an empty cache, 1 reuses it.
    for (const [visit, label] of ["first visit", "second visit"].entries()) {
      const [clientTime, emptyTime] = [
        getFastest("client", visit, "usable"),
        getFastest("empty", visit, "usable"),
      ];
      // For example, 900 ms for the client and 600 ms for the empty page give a ratio of 1.50.
      results.push(
        [`${name}, ${label}: first paint`, `${getFastest("client", visit, "painted").toFixed(0)} ms`],
        ["    usable", `${clientTime.toFixed(0)} ms`],
        ["    an empty React page", `${emptyTime.toFixed(0)} ms`],
        ["    ratio", (clientTime / emptyTime).toFixed(2)],
      );
    }
  }
  const { typingDelays, longestTask } = await measureLobby(browser, client.address);
  const delays = [
    ["Lobby: typing delay, median", getMedian(typingDelays)],
    ["Lobby: longest task while scrolling", longestTask],
  ];
  for (const [name, time] of delays) {
    // Compares the unrounded time, so 50.3 fails although it's printed as 50 ms.
    const tooSlow = time > 50;
    results.push([name, `${time.toFixed(0)} ms${tooSlow ? ", above 50" : ""}`]);
    // Sets the exit code instead of exiting, so that the table is still printed and the cleanup
    // below runs.
    if (tooSlow) process.exitCode = 1;
  }
  for (const [name, value] of results) console.log(`${name.padEnd(48)}${value.padStart(10)}`);
} finally {
  await browser.close();
  await Promise.all(servers.map((server) => server.close()));
  // Comes last, because the servers read their files from this folder.
  rmSync(folder, { recursive: true, force: true });
}
