/*
 * Imitates the services that the client contacts for its configuration: a database of JSON files,
 * a sign-in for anonymous accounts, and a receiver of error reports. A sign-up yields an ID token
 * and a refresh token, and the refresh token can be exchanged for further ID tokens. Of the site
 * records, only "closed" asks for an ID token, in the parameter `auth`. The token sets live in
 * memory as long as the server runs, while the records are created for each request from the
 * current settings.
 */
import { randomUUID } from "node:crypto";
import type { Context, Hono } from "hono";
import { apiKey } from "./backOffice.ts";
import { eventGame } from "./catalogue.ts";
import type { Site } from "./site.ts";
import { getImageUrl } from "./staticFiles.ts";

/**
 * Takes the day 30 days from now in UTC, as the first ten characters of the ISO string.
 */
const getDateInAMonth = () => new Date(Date.now() + 30 * 24 * 60 * 60 * 1000).toISOString().slice(0, 10);

/**
 * Part of both the site record and the shared settings, so that the two agree.
 */
const createGameLaunchEvent = (c: Context) => ({
  endDate: `${getDateInAMonth()} 23:59:59`,
  game: {
    Name: eventGame.name,
    ID: eventGame.id,
    SubID: "0",
    ImgSrc: getImageUrl(c, "games/lucky-orchid.png"),
  },
  category: eventGame.provider,
});

const createSiteRecord = (c: Context, { settings }: Site) => ({
  apkUrl: "/site/static/app.apk",
  appPlatform: "apk",
  baseUrl: "/site/api/",
  cryptoQRCodeBaseUrl: "/site/static/crypto_qr/",
  cssBaseUrl: "/site/css/",
  "d-key": settings.site,
  demo: "1",
  eWalletQRCodeBaseUrl: "/site/static/ewallet_qr/",
  help2payBaseUrl: "/site/pay/",
  help2payUserIp: "127.0.0.1",
  isPaymentGatewayShown: true,
  paymentGateWayBaseUrl: "/site/pay/",
  referralBaseUrl: "/site/register?ref=",
  // The theme in real records is often outdated. The client uses the theme from the common data as soon as it's loaded.
  theme: "theme_2",
  vaderPaymentGateWayBaseUrl: "/site/pay/",
  version: settings.version,
  cookieKey: "demo_session",
  "x-api-key": apiKey,
  "pass-characters": false,
  "jackport-alignment": true,
  "banner-height": 160,
  merchant: settings.template,
  analytics: true,
  showMerchantLogo: true,
  showMemberLevel: true,
  isAgentLogoShowOnPlatformInfo: false,
  "is-saba-sports-banner": true,
  isDemoLaunchBeforeLoginAllowed: true,
  showProgressJackpot: true,
  hideProgressJackpotText: false,
  globalConfigPath: "/site/config/global",
  renderWithRidezAride: false,
  gameLaunchEvent: createGameLaunchEvent(c),
});

/** Version of the provider settings, which all sites share. The client reloads them when the version changes. */
const sharedVersion = 3;
const createSharedSettings = (c: Context) => ({
  provider_img: {
    imageBundleUrl: "/site/static/sprites/providers.png",
    imageCropPositions: { "pragmatic-play": "0,0,100,50", "joker-gaming": "100,0,100,50" },
  },
  version: sharedVersion,
  slotsShowGifOnMenu: { fastspin: true },
  gameExitRegex: "exit",
  supported_wallet: ["zud", "idn_p2p"],
  wallets: [
    { name: "rovazoz", category: ["casino"], currencies: ["IDR", "THB"], isActive: true },
    { name: "quiet-wallet", category: ["casino", "sports"], currencies: ["IDR"], isActive: false },
  ],
  showWallet: { tarvel: ["zud", "idn_p2p"], yurel: ["zud"] },
  gameLaunchEvent: createGameLaunchEvent(c),
});

/** Serves the configuration database, its sign-in service and the service for crash reports. */
export const addConfiguration = (app: Hono, site: Site) => {
  const idTokens = new Set<string>();
  const createIdToken = () => {
    const token = randomUUID();
    idTokens.add(token);
    return token;
  };
  /** Refresh tokens of anonymous accounts. */
  const refreshTokens = new Set<string>();
  // Functions instead of finished objects, so that each request sees the current settings and a
  // fresh end date. The keys are the file names without `.json`.
  const records: Record<string, (c: Context) => object> = {
    demo: (c) => createSiteRecord(c, site),
    closed: (c) => createSiteRecord(c, site),
    // Guests can't open demo games on this site.
    strict: (c) => ({
      ...createSiteRecord(c, site),
      "is-saba-sports-banner": false,
      isDemoLaunchBeforeLoginAllowed: false,
    }),
  };

  app.get("/site/config/update/:file", (c) => {
    const siteKey = c.req.param("file").replace(/\.json$/, "");
    // A request without `auth` fails, too, because the set contains only UUIDs from
    // `createIdToken`.
    if (siteKey === "closed" && !idTokens.has(c.req.query("auth") ?? ""))
      return c.json({ error: "Permission denied" }, 401);
    // An unknown key yields `null` with status 200, not an error. `Object.hasOwn` keeps inherited
    // names such as `toString` from being found in `records`.
    return c.json(Object.hasOwn(records, siteKey) ? records[siteKey]?.(c) : null);
  });
  // Redirects the key "old" to the site's record. The trailing space is a mistake that the real database contains.
  app.get("/site/config/config/:file", (c) => c.json(c.req.param("file") === "old.json" ? "demo " : null));
  // Takes the number from the same constant as the settings below, so the two can't differ.
  app.get("/site/config/global/new/version.json", (c) => c.json(sharedVersion));
  app.get("/site/config/global/new.json", (c) => c.json(createSharedSettings(c)));

  app.post("/site/identity/accounts:signUp", (c) => {
    if (!c.req.query("key")) return c.json({ error: { code: 403, message: "Missing key" } }, 403);
    const refreshToken = randomUUID();
    refreshTokens.add(refreshToken);
    return c.json({ idToken: createIdToken(), localId: randomUUID(), refreshToken, expiresIn: "3600" });
  });
  app.post("/site/identity/token", async (c) => {
    // `String` turns a missing field into "undefined", which isn't a known token, so the request
    // ends with status 400.
    const refresh_token = String((await c.req.parseBody()).refresh_token);
    if (!refreshTokens.has(refresh_token))
      return c.json({ error: { code: 400, message: "INVALID_REFRESH_TOKEN" } }, 400);
    // The refresh token goes back unchanged and can be used again. The keys are in snake case
    // here, but in camel case in the response to the sign-up.
    return c.json({ id_token: createIdToken(), refresh_token, expires_in: "3600", token_type: "Bearer" });
  });

  app.post("/site/crash/api/v2/crash-report/report-error.php", async (c) => {
    if (!c.req.header("Apikey")) return c.json({ message: "Unauthorized" }, 401);
    const report = await c.req.parseBody();
    site.log(`error report ${report.error_code}: ${report.message}`);
    return c.json({ status: true });
  });
};
