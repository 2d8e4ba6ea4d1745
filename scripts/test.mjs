// npm test: continues after a failed check, and ends with "N passed, N failed". The end-to-end tests are skipped and
// count as failed if the production build fails or Chromium is missing.
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { chromiumMissing, ensureChromium } from "./chromium.mjs";
import { prepare, project, run } from "./prepare.mjs";
import { ensureWebkit, webkitMissing } from "./webkit.mjs";

prepare();

const reports = mkdtempSync(join(tmpdir(), "client-tests-"));
let passed = 0;
let failed = 0;

function runStep(name, work) {
  console.log(`\n=== ${name}`);
  const ok = work();
  if (ok) passed++;
  else failed++;
  console.log(`${name}: ${ok ? "passed" : "FAILED"}`);
  return ok;
}

const runTool = (name, ...args) => run(join(project, "node_modules/.bin", name), args);

/** Counts each test. `runStep` also counts the run itself, because a run also fails if a test file can't be loaded. */
function runTests(name, ...args) {
  const report = join(reports, `${name}.json`);
  const ok = runTool(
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
  return ok;
}

runStep("Format and lint", () => runTool("biome", "check", "."));
runStep("Types", () => runTool("tsc", "--noEmit"));
runStep("Unit tests", () => runTests("unit"));
// Mode "test" ignores `.env.production.local`, so the build uses the demo site. The build in dist/ isn't changed.
const client = join(reports, "client");
const buildArgs = ["build", "--mode", "test", "--outDir", client, "--emptyOutDir", "--logLevel", "warn"];
const built = runStep("Production build", () => runTool("vite", ...buildArgs));
runStep("End-to-end tests", () => {
  if (!built) return console.log("Not run, because the production build failed.");
  if (!ensureChromium()) return console.log(chromiumMissing);
  if (!ensureWebkit()) console.log(webkitMissing);
  process.env.CLIENT_BUILD = client;
  return runTests("journeys", "--config", "e2e/vitest.config.ts");
});

rmSync(reports, { recursive: true, force: true });
console.log(`\n${passed} passed, ${failed} failed`);
process.exitCode = failed ? 1 : 0;
