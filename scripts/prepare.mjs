// Setup for the npm commands. Only imports modules of Node, because it runs before the npm packages are installed.
import { spawnSync } from "node:child_process";
import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

export const project = fileURLToPath(new URL("..", import.meta.url));

export function exitWithError(message) {
  console.error(message);
  process.exit(1);
}

/** Runs a program in the project's folder and returns whether it succeeded. */
export function run(program, args, options) {
  const result = spawnSync(program, args, {
    cwd: project,
    stdio: ["ignore", "inherit", "inherit"],
    shell: process.platform === "win32",
    ...options,
  });
  return result.status === 0;
}

const readPackages = (file) =>
  JSON.parse(readFileSync(new URL(`../${file}`, import.meta.url), "utf8")).packages;

/** Compares versions instead of file times, because file times change with every checkout. */
function isInstalled() {
  try {
    const installed = readPackages("node_modules/.package-lock.json");
    return Object.entries(readPackages("package-lock.json")).every(
      ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
    );
  } catch {
    return false;
  }
}

/** Checks the version of Node, and installs missing or outdated npm packages. */
export function prepare() {
  const [major, minor] = process.versions.node.split(".").map(Number);
  const tooOld = major < 20 || major === 21 || (major === 20 && minor < 19) || (major === 22 && minor < 12);
  if (tooOld)
    exitWithError(`Node 20.19, 22.12 or newer is required, but this is Node ${process.versions.node}.`);
  // With `NODE_ENV=production`, npm wouldn't install the packages for building and testing. Each tool sets its own
  // value.
  delete process.env.NODE_ENV;
  if (isInstalled()) return;
  console.log("Installing npm packages ...");
  if (!run("npm", ["ci", "--no-audit", "--no-fund"]))
    exitWithError("The npm packages couldn't be installed.");
}
