// npm test: all checks of the project. Goes on after a failed one and closes with "N passed, N failed".
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { needChromium, noChromium } from "./chromium.mjs";
import { prepare, project, run } from "./prepare.mjs";
import { needWebkit, noWebkit } from "./webkit.mjs";

prepare();

const reports = mkdtempSync(join(tmpdir(), "client-tests-"));
let passed = 0;
let failed = 0;

function step(name, work) {
  console.log(`\n=== ${name}`);
  const good = work();
  if (good) passed++;
  else failed++;
  console.log(`${name}: ${good ? "passed" : "FAILED"}`);
  return good;
}

const tool = (name, ...args) => run(join(project, "node_modules/.bin", name), args);

/** Each test counts, and the whole run as one more: it also fails when a file can't even be loaded. */
function tests(name, ...args) {
  const report = join(reports, `${name}.json`);
  const good = tool(
    "vitest",
    "run",
    ...args,
    "--reporter=default",
    "--reporter=json",
    `--outputFile.json=${report}`,
  );
  try {
    const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, "utf8"));
    passed += numPassedTests;
    failed += numFailedTests;
  } catch {
    console.log("The test run ended without a report.");
    return false;
  }
  return good;
}

step("Format and lint", () => tool("biome", "check", "."));
step("Types", () => tool("tsc", "--noEmit"));
step("Unit tests", () => tests("unit"));
// For the demo site: in this mode `.env.production.local` isn't read, and what lies in dist/ for players stays.
const client = join(reports, "client");
const building = ["build", "--mode", "test", "--outDir", client, "--emptyOutDir", "--logLevel", "warn"];
const built = step("Production build", () => tool("vite", ...building));
step("Journeys in the browser", () => {
  if (!built) return console.log("Not run: there is no build to run them with.");
  if (!needChromium()) return console.log(noChromium);
  if (!needWebkit()) console.log(noWebkit);
  process.env.CLIENT_BUILD = client;
  return tests("journeys", "--config", "e2e/vitest.config.ts");
});

rmSync(reports, { recursive: true, force: true });
console.log(`\n${passed} passed, ${failed} failed`);
process.exitCode = failed ? 1 : 0;
