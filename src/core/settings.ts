/**
 * Settings of a deployment, set at build time. They must not contain secrets, because they are part of the client.
 * `VITE_CONFIG_URL` may be relative to the page's origin, and all other URLs may be relative to `VITE_CONFIG_URL`.
 */
const env = import.meta.env;

const pageOrigin =
  typeof location === "undefined" || location.origin === "null" ? "http://localhost" : location.origin;
const withoutTrailingSlash = (url: string) => url.replace(/\/+$/, "");
const withTrailingSlash = (url = "") => url && `${withoutTrailingSlash(url)}/`;

const configUrl = withTrailingSlash(new URL(env.VITE_CONFIG_URL || "/site/config/", pageOrigin).href);

/**
 * Matches absolute URLs that needn't be parsed. Lists contain thousands of URLs, and parsing them is slow on cheap
 * phones.
 */
const absoluteUrlPattern = /^https:\/\/[a-z\d-]+(\.[a-z\d-]+)*(\/[\w-][\w.-]*)+$/;

/** Resolves a URL that may be relative. Returns `undefined` if the URL is missing or invalid. */
export const absoluteUrl = (url: string | undefined, server = configUrl): string | undefined => {
  if (!url || absoluteUrlPattern.test(url)) return url || undefined;
  try {
    return new URL(url, server).href;
  } catch {
    return undefined;
  }
};

export const settings = {
  appId: env.VITE_APP_ID || "app.demo.client",
  appName: env.VITE_APP_NAME || "Demo",
  configUrl,
  staticUrl: withoutTrailingSlash(absoluteUrl(env.VITE_STATIC_URL) ?? ""),
  cssUrl: withTrailingSlash(absoluteUrl(env.VITE_CSS_URL)),
  realtimeUrl: absoluteUrl(env.VITE_REALTIME_URL) ?? "",
  /** Download URL of the poker provider's app. */
  pokerAppUrl: absoluteUrl(env.VITE_POKER_APP_URL) ?? "",
  crashUrl: withTrailingSlash(absoluteUrl(env.VITE_CRASH_URL)),
  crashKey: env.VITE_CRASH_KEY ?? "",
  identityUrl: withTrailingSlash(absoluteUrl(env.VITE_IDENTITY_URL)),
  identityKey: env.VITE_IDENTITY_KEY ?? "",
  identityProject: env.VITE_IDENTITY_PROJECT ?? "",
  identityDomain: env.VITE_IDENTITY_DOMAIN ?? "",
  termsSite: env.VITE_TERMS_SITE ?? "",
  /** Codes of the sites that show deposit accounts in two columns. */
  gridSites: (env.VITE_GRID_SITES ?? "").split(/[\s,]+/).filter(Boolean),
  /** Hosts that payment pages redirect to at the end of a payment. */
  paymentEndHosts: (env.VITE_PAYMENT_END_HOSTS ?? "").split(/[\s,]+/).filter(Boolean),
  hongKong: env.VITE_HONG_KONG === "true",
};
