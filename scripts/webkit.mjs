import { findProgram, installPackages } from "./programs.mjs";

/** Whether WebKit's driver and a virtual screen for it are installed. */
export const hasWebkit = () => ["WebKitWebDriver", "Xvfb"].every((program) => findProgram(program));

/**
 * Installs WebKit's driver and Xvfb if they are missing, and returns whether both are installed. The installation needs
 * Debian and root.
 */
export function ensureWebkit() {
  if (!hasWebkit()) installPackages("WebKit", "webkit2gtk-driver", "xvfb");
  return hasWebkit();
}

export const webkitMissing =
  "WebKit's driver or Xvfb wasn't found, so its test is skipped. On Debian: apt install webkit2gtk-driver xvfb";
