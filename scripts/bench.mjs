// npm run bench: how heavy the client's start is, beside that of an empty React page, and how its longest list answers.
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { measureLobby } from "./benchLobby.mjs";
import { launchOptions, needChromium, noChromium } from "./chromium.mjs";
import { giveUp, prepare, project } from "./prepare.mjs";
import { networks, packed, visitTwice } from "./slowStart.mjs";

prepare();
if (!needChromium()) giveUp(noChromium);

const [{ build, preview }, { chromium }] = await Promise.all([import("vite"), import("playwright-core")]);
const rounds = 5;
const folder = mkdtempSync(join(tmpdir(), "client-bench-"));
const servers = [];

async function serve(name, root, configFile) {
  const settings = {
    root,
    configFile,
    logLevel: "warn",
    plugins: [packed()],
    build: { target: "es2022", outDir: join(folder, name), emptyOutDir: true },
    preview: { host: "127.0.0.1", port: 0 },
  };
  await build(settings);
  const server = await preview(settings);
  servers.push(server);
  return { address: server.resolvedUrls.local[0], files: settings.build.outDir };
}

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

const browser = await chromium.launch(launchOptions());
try {
  const client = await serve("client", project, join(project, "vite.config.ts"));
  const empty = await serve("empty", join(project, "bench"), false);
  await fetch(new URL("/site/demo?popup=none", client.address));
  const figures = [];
  for (const [name, network] of Object.entries(networks)) {
    const visits = { client: [], empty: [] };
    for (let round = 0; round < rounds; round++) {
      visits.client.push(await visitTwice(browser, client.address, network));
      visits.empty.push(await visitTwice(browser, empty.address, network));
    }
    // Whatever else the machine does only slows a visit: the quickest tells most of the client.
    const time = (site, visit, moment) => Math.min(...visits[site].map((both) => both[visit][moment]));
    if (figures.length === 0) {
      const { scripts } = visits.client[0][0];
      const size = (paths) =>
        `${(paths.reduce((sum, path) => sum + gzipSync(readFileSync(join(client.files, path))).length, 0) / 1024).toFixed(1)} KB`;
      figures.push(
        ["JavaScript until usable, gzip", size(scripts)],
        // Whoever imports a component there sees it here: React and all components come behind it.
        [
          "    before the site's answer is read",
          size(scripts.filter((path) => /\b(ahead|start)-/.test(path))),
        ],
      );
    }
    for (const [visit, which] of ["first visit", "next visit"].entries()) {
      const [own, least] = [time("client", visit, "usable"), time("empty", visit, "usable")];
      figures.push(
        [`${name}, ${which}: picture`, `${time("client", visit, "painted").toFixed(0)} ms`],
        ["    usable", `${own.toFixed(0)} ms`],
        ["    an empty React page", `${least.toFixed(0)} ms`],
        ["    ratio", (own / least).toFixed(2)],
      );
    }
  }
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
  for (const [name, value] of figures) console.log(`${name.padEnd(44)}${value.padStart(10)}`);
} finally {
  await browser.close();
  await Promise.all(servers.map((server) => server.close()));
  rmSync(folder, { recursive: true, force: true });
}
