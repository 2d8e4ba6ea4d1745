import { accessSync, constants } from "node:fs";
import { delimiter, resolve } from "node:path";
import { run } from "./prepare.mjs";

const isExecutable = (path) => {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};

/** Returns the path of the first program that is installed, or `undefined`. Names can also be absolute paths. */
export function findProgram(...names) {
  const folders = (process.env.PATH ?? "").split(delimiter);
  return names.flatMap((name) => folders.map((folder) => resolve(folder, name))).find(isExecutable);
}

/** Installs Debian packages. Does nothing without root or `apt-get`. */
export function installPackages(title, ...packages) {
  if (process.getuid?.() !== 0 || !findProgram("apt-get")) return;
  console.log(`Installing ${title} ...`);
  const options = { env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" } };
  run("apt-get", ["update", "-qq"], options);
  run("apt-get", ["install", "-y", "-qq", ...packages], options);
}
