// What every command needs first. Node's own modules only: nothing else may be installed yet.
import { spawnSync } from "node:child_process";
import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

export const project = fileURLToPath(new URL("..", import.meta.url));

/** Ends the command with one line that says what is wrong. */
export function giveUp(line) {
  console.error(line);
  process.exit(1);
}

/** Runs a program in the project, its output going where ours goes. */
export function run(program, args, options) {
  const result = spawnSync(program, args, {
    cwd: project,
    stdio: ["ignore", "inherit", "inherit"],
    shell: process.platform === "win32",
    ...options,
  });
  return result.status === 0;
}

const packagesIn = (file) =>
  JSON.parse(readFileSync(new URL(`../${file}`, import.meta.url), "utf8")).packages;

/** Compares contents: times change with every checkout. */
function isInstalled() {
  try {
    const installed = packagesIn("node_modules/.package-lock.json");
    return Object.entries(packagesIn("package-lock.json")).every(
      ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
    );
  } catch {
    return false;
  }
}

/** Checks Node and brings `node_modules` up to the lock file. */
export function prepare() {
  const [major, minor] = process.versions.node.split(".").map(Number);
  const tooOld = major < 20 || major === 21 || (major === 20 && minor < 19) || (major === 22 && minor < 12);
  if (tooOld) giveUp(`Node 20.19, 22.12 or newer is needed; this is ${process.versions.node}.`);
  // Each tool sets its own. A machine's "production" would leave out what builds and tests the client.
  delete process.env.NODE_ENV;
  if (isInstalled()) return;
  console.log("Installing the packages of the lock file ...");
  if (!run("npm", ["ci", "--no-audit", "--no-fund"])) giveUp("The packages could not be installed.");
}
