import { findProgram, installPackages } from "./programs.mjs";

/** Whether WebKit's driver and a virtual screen for it are installed. */
export const hasWebkit = () => ["WebKitWebDriver", "Xvfb"].every((program) => findProgram(program));

/** Like `hasWebkit`, but installs both if they are missing. This needs Debian and root. */
export function ensureWebkit() {
  if (!hasWebkit()) installPackages("WebKit", "webkit2gtk-driver", "xvfb");
  return hasWebkit();
}

export const webkitMissing =
  "WebKit's driver or Xvfb wasn't found, so its test is skipped. On Debian: apt install webkit2gtk-driver xvfb";
