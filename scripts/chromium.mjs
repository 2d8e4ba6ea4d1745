import { accessSync, constants } from "node:fs";
import { delimiter, join } from "node:path";
import { run } from "./prepare.mjs";

const names = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];
const places = [
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  "C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe",
];

const canRun = (path) => {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};

/** The machine's Chromium or Chrome. */
export function findChromium() {
  const folders = (process.env.PATH ?? "").split(delimiter);
  return [...names.flatMap((name) => folders.map((folder) => join(folder, name))), ...places].find(canRun);
}

/** The same; root on Debian gets one installed when there is none. */
export function needChromium() {
  const found = findChromium();
  if (found || process.getuid?.() !== 0 || !canRun("/usr/bin/apt-get")) return found;
  console.log("Installing Chromium ...");
  const quiet = { env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" } };
  run("apt-get", ["update", "-qq"], quiet);
  run("apt-get", ["install", "-y", "-qq", "chromium"], quiet);
  return findChromium();
}

export const noChromium = "No Chromium or Chrome was found: install Chromium (Debian: apt install chromium).";

/** How every script and journey starts it. As root it refuses its own sandbox. */
export const launchOptions = () => ({
  executablePath: findChromium(),
  args: process.getuid?.() === 0 ? ["--no-sandbox"] : [],
});
