import { accessSync, constants } from "node:fs";
import { delimiter, resolve } from "node:path";
import { run } from "./prepare.mjs";

const canRun = (path) => {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};

/** Where the first of these programs lies that the machine has. A whole path counts as it stands. */
export function findProgram(...names) {
  const folders = (process.env.PATH ?? "").split(delimiter);
  return names.flatMap((name) => folders.map((folder) => resolve(folder, name))).find(canRun);
}

/** Root on Debian gets these packages installed. */
export function install(title, ...packages) {
  if (process.getuid?.() !== 0 || !findProgram("apt-get")) return;
  console.log(`Installing ${title} ...`);
  const quiet = { env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" } };
  run("apt-get", ["update", "-qq"], quiet);
  run("apt-get", ["install", "-y", "-qq", ...packages], quiet);
}
