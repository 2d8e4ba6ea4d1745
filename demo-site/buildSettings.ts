import { fileURLToPath } from "node:url";
import { loadEnv } from "vite";

/** Values of the demo site for the settings in `.env`. */
const demoSiteSettings = {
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

/**
 * Returns the values of `demoSiteSettings` for settings that are empty. Returns no values if `VITE_CONFIG_URL` is set,
 * because the build is for another site then.
 */
export const buildSettings = (mode: string): Record<string, string> => {
  const env = loadEnv(mode, fileURLToPath(new URL("..", import.meta.url)));
  if (env.VITE_CONFIG_URL) return {};
  return Object.fromEntries(
    Object.entries(demoSiteSettings)
      .filter(([name]) => !env[name])
      .map(([name, value]) => [`import.meta.env.${name}`, JSON.stringify(value)]),
  );
};
