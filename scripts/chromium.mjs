import { findProgram, install } from "./programs.mjs";

const places = [
  "chromium",
  "chromium-browser",
  "google-chrome",
  "google-chrome-stable",
  "chrome",
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  "C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe",
];

/** The machine's Chromium or Chrome. */
export const findChromium = () => findProgram(...places);

/** The same; root on Debian gets one installed when there is none. */
export function needChromium() {
  if (!findChromium()) install("Chromium", "chromium");
  return findChromium();
}

export const noChromium = "No Chromium or Chrome was found: install Chromium (Debian: apt install chromium).";

/** How every script and journey starts it. As root it refuses its own sandbox. */
export const launchOptions = () => {
  const executablePath = findChromium();
  if (!executablePath) throw new Error(noChromium);
  return { executablePath, args: process.getuid?.() === 0 ? ["--no-sandbox"] : [] };
};
