import { findProgram, installPackages } from "./programs.mjs";

const candidates = [
  "chromium",
  "chromium-browser",
  "google-chrome",
  "google-chrome-stable",
  "chrome",
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  "C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe",
];

/** Path of the installed Chromium or Chrome, or `undefined`. */
export const findChromium = () => findProgram(...candidates);

/**
 * Like `findChromium`, but first installs Chromium if neither Chromium nor Chrome is installed. The installation needs
 * Debian and root.
 */
export function ensureChromium() {
  if (!findChromium()) installPackages("Chromium", "chromium");
  return findChromium();
}

export const chromiumMissing =
  "Chromium or Chrome is required but wasn't found. On Debian: apt install chromium";

/** Chromium can't use its sandbox as root. */
export const getLaunchOptions = () => {
  const executablePath = findChromium();
  if (!executablePath) throw new Error(chromiumMissing);
  return { executablePath, args: process.getuid?.() === 0 ? ["--no-sandbox"] : [] };
};
