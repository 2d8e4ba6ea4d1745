import { findProgram, install } from "./programs.mjs";

/** Whether the machine can open WebKit's own window and drive it. */
export const hasWebkit = () => ["WebKitWebDriver", "Xvfb"].every((program) => findProgram(program));

/** The same; root on Debian gets both installed. */
export function needWebkit() {
  if (!hasWebkit()) install("WebKit", "webkit2gtk-driver", "xvfb");
  return hasWebkit();
}

export const noWebkit =
  "WebKit's driver or Xvfb was not found, so nothing is tried in it (Debian: apt install webkit2gtk-driver xvfb).";
