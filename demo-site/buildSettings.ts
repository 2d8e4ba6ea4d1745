import { fileURLToPath } from "node:url";
import { loadEnv } from "vite";

/** Where the demo site has what `.env` names. */
const ofDemoSite = {
  VITE_CONFIG_URL: "/site/config/",
  VITE_STATIC_URL: "/site/static",
  VITE_CSS_URL: "/site/css/",
  VITE_REALTIME_URL: "/site/realtime",
  VITE_POKER_APP_URL: "/site/static/android/poker.apk",
  VITE_CRASH_URL: "/site/crash/api/",
  VITE_CRASH_KEY: "00000000-0000-0000-0000-000000000000",
  VITE_IDENTITY_URL: "/site/identity/",
  VITE_IDENTITY_KEY: "demo",
  VITE_IDENTITY_PROJECT: "demo",
};

/** A build that names no configuration database is one for the demo site, and gets from here what else it leaves open. */
export const buildSettings = (mode: string): Record<string, string> => {
  const chosen = loadEnv(mode, fileURLToPath(new URL("..", import.meta.url)));
  if (chosen.VITE_CONFIG_URL) return {};
  return Object.fromEntries(
    Object.entries(ofDemoSite)
      .filter(([name]) => !chosen[name])
      .map(([name, value]) => [`import.meta.env.${name}`, JSON.stringify(value)]),
  );
};
