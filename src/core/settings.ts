/**
 * Settings of a deployment, fixed when the client is built. Everybody who has the client can read them.
 * Addresses may be relative: they then belong to the server of the configuration database.
 */
const env = import.meta.env;

const page =
  typeof location === "undefined" || location.origin === "null" ? "http://localhost" : location.origin;
const withoutSlash = (address: string) => address.replace(/\/+$/, "");
/** File names are joined to these, whether or not the setting ends in a slash. */
const folder = (address = "") => address && `${withoutSlash(address)}/`;

const configUrl = folder(new URL(env.VITE_CONFIG_URL || "/site/config/", page).href);

/** Such an address is whole as it stands. Lists name thousands, and a cheap phone takes long to parse them. */
const plainAddress = /^https:\/\/[a-z\d-]+(\.[a-z\d-]+)*(\/[\w-][\w.-]*)+$/;

/** Makes an address whole; what can't be one is absent. */
export const absoluteUrl = (address: string | undefined, server = configUrl): string | undefined => {
  if (!address || plainAddress.test(address)) return address || undefined;
  try {
    return new URL(address, server).href;
  } catch {
    return undefined;
  }
};

export const settings = {
  appId: env.VITE_APP_ID || "app.demo.client",
  appName: env.VITE_APP_NAME || "Demo",
  configUrl,
  staticUrl: withoutSlash(absoluteUrl(env.VITE_STATIC_URL) ?? ""),
  cssUrl: folder(absoluteUrl(env.VITE_CSS_URL)),
  realtimeUrl: absoluteUrl(env.VITE_REALTIME_URL) ?? "",
  /** Package of the poker provider's own app. */
  pokerAppUrl: absoluteUrl(env.VITE_POKER_APP_URL) ?? "",
  crashUrl: folder(absoluteUrl(env.VITE_CRASH_URL)),
  crashKey: env.VITE_CRASH_KEY ?? "",
  identityUrl: folder(absoluteUrl(env.VITE_IDENTITY_URL)),
  identityKey: env.VITE_IDENTITY_KEY ?? "",
  identityProject: env.VITE_IDENTITY_PROJECT ?? "",
  identityDomain: env.VITE_IDENTITY_DOMAIN ?? "",
  termsSite: env.VITE_TERMS_SITE ?? "",
  /** Codes of the sites that show their accounts in two columns. */
  gridSites: (env.VITE_GRID_SITES ?? "").split(/[\s,]+/).filter(Boolean),
  /** Servers that a payment goes back to when it is over. */
  paymentEndHosts: (env.VITE_PAYMENT_END_HOSTS ?? "").split(/[\s,]+/).filter(Boolean),
  hongKong: env.VITE_HONG_KONG === "true",
};
