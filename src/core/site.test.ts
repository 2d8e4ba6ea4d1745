import { beforeEach, expect, test, vi } from "vitest";
import type { HttpRequest } from "~/platform/http";
import { readPreference, writePreference } from "~/platform/preferences";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { reportAppError } from "./crashReport";
import { loadProviderSettings, loadSiteConfig, reloadCommonViewData } from "./site";
import { useSiteState } from "./siteState";
import { applyLanguage, chooseLanguage } from "./texts/language";
import { localised, t, useTextTable } from "./texts/texts";

const office = fakeBackOffice();

const record = {
  baseUrl: "/site/api",
  "d-key": "DEMO",
  version: "9.0.0",
  merchant: "Fennic ",
  "banner-height": "tall",
  analytics: true,
};

/** Sets the responses by path. All other requests return `null`, like an empty node of the configuration database. */
const setResponses = (responses: Record<string, unknown>) => {
  office.responses = { "": null, ...responses };
};

/** Tokens of the configuration database expire after an hour. */
const passOneHour = () => vi.setSystemTime(Date.now() + 60 * 60_000);

beforeEach(() => {
  passOneHour();
  localStorage.clear();
  useSiteState.setState({ config: undefined, common: undefined, providers: { wallets: [] } });
});

test.each([
  ["its own database node", { "update/demo.json": record }],
  [
    "the database node that its configuration names, even if a space follows the name",
    { "config/demo.json": "other ", "update/other.json": record },
  ],
  [
    "a database that requires authentication",
    { "demo.json": withStatus(401), "signUp?key=demo": { idToken: "T" }, "demo.json?auth=T": record },
  ],
])("loads the site's record from %s", async (_, responses) => {
  setResponses(responses);
  await expect(loadSiteConfig()).resolves.toEqual({ updateDue: false });
  expect(useSiteState.getState().config).toMatchObject({
    siteCode: "DEMO",
    siteTemplateName: "fennic",
    bannerHeight: undefined,
  });
  expect(useSiteState.getState().config?.baseUrl).toMatch(/^http.*\/site\/api\/$/);
});

test.each([
  ["the site's record is missing", "logs why", {}, "no JSON"],
  ["the base URL is missing", "logs why", { "update/demo.json": { baseURL: "/site/api" } }, '"baseUrl"'],
  [
    'the base URL lacks its "https://"',
    "logs why",
    { "update/demo.json": { baseUrl: "site.example/api/" } },
    '"https://"',
  ],
  [
    "the database refuses the sign-in",
    "logs nothing",
    { "demo.json": withStatus(403), "signUp?key=demo": {} },
    undefined,
  ],
])("if %s, `loadSiteConfig` rejects and %s", async (_, _logs, responses, error) => {
  const consoleError = vi.spyOn(console, "error").mockImplementation(() => {});
  setResponses(responses);
  await expect(loadSiteConfig()).rejects.toThrow();
  expect(consoleError.mock.calls).toEqual(error ? [[expect.stringContaining(error)]] : []);
  consoleError.mockRestore();
});

test("the database's token is reused for an hour, and its anonymous account until the account is refused", async () => {
  let accounts = 0;
  const createAccountResponse = () => {
    accounts++;
    return { idToken: `T${accounts}`, refreshToken: `R${accounts}` };
  };
  setResponses({
    "demo.json": withStatus(401),
    "demo.json?auth=T1": record,
    "demo.json?auth=T2": record,
    "signUp?key=demo": createAccountResponse,
    "token?key=demo": ({ text }: HttpRequest) =>
      text?.endsWith("refresh_token=R1") ? { id_token: "T1", refresh_token: "R1" } : withStatus(400),
  });
  for (let hour = 0; hour < 3; hour++) {
    await loadSiteConfig();
    await loadSiteConfig();
    passOneHour();
  }
  expect(accounts).toBe(1);
  expect(office.requests("?key=demo")).toHaveLength(3);
  office.responses["token?key=demo"] = withStatus(429);
  await expect(loadSiteConfig()).rejects.toThrow();
  expect(accounts).toBe(1);
  office.responses["token?key=demo"] = withStatus(400);
  await loadSiteConfig();
  expect([accounts, readPreference("anonymousAccount")]).toEqual([2, "R2"]);
  // Another account wouldn't help, because the database refuses a valid token.
  office.responses["demo.json?auth=T2"] = withStatus(401);
  await expect(loadSiteConfig()).rejects.toThrow();
  expect(accounts).toBe(2);
});

test("stored provider settings are used as long as their version is current", async () => {
  const gameLaunchEvent = { category: "reels" };
  setResponses({
    "update/demo.json": { ...record, globalConfigPath: "/site/config/global", gameLaunchEvent },
  });
  await loadSiteConfig();
  expect(useSiteState.getState().config?.gameLaunchEvent).toEqual(gameLaunchEvent);
  setResponses({ "/new/version.json": "4", "/new.json": { version: 4, wallets: [{ name: "idn" }] } });
  await loadProviderSettings();
  office.clearRequests();
  useSiteState.setState({ providers: { wallets: [] } });
  await loadProviderSettings();
  expect(useSiteState.getState().providers.wallets).toHaveLength(1);
  expect(office.requestedPaths()).toEqual(["version.json"]);
  // The shared settings contain no event, so the site's own event is removed.
  expect(useSiteState.getState().config?.gameLaunchEvent).toBeUndefined();
});

test("provider settings are loaded with the anonymous account, and kept if their node is empty later", async () => {
  setResponses({ "update/demo.json": { ...record, globalConfigPath: "/site/config/global" } });
  await loadSiteConfig();
  setResponses({
    "/new/version.json": withStatus(401),
    "/new.json": withStatus(401),
    "signUp?key=demo": { idToken: "T" },
    "/new/version.json?auth=T": "5",
    "/new.json?auth=T": { version: 4, wallets: [{ name: "idn" }] },
  });
  // A page that opens during the download mustn't start a second download.
  await Promise.all([loadProviderSettings(), loadProviderSettings()]);
  // The file is larger than the site's record, so it needs more time on a slow network.
  expect(office.requests("/new.json?auth=T")).toMatchObject([{ timeout: 60_000 }]);
  office.responses["/new.json?auth=T"] = null;
  await loadProviderSettings();
  expect(office.requests("/new.json?auth=T")).toHaveLength(2);
  expect(useSiteState.getState().providers.wallets).toHaveLength(1);
  expect(readPreference("global-configs")).toContain("idn");
});

test("incomplete site settings and error responses aren't stored", async () => {
  setResponses({ "update/demo.json": record });
  await loadSiteConfig();
  setResponses({ getCommonViewData: { theme_number: "3" } });
  await expect(reloadCommonViewData()).rejects.toThrow();
  setResponses({ getCommonViewData: { exception: "ErrorException", message: "Server Error" } });
  await reloadCommonViewData();
  expect(useSiteState.getState().common).toBeUndefined();
});

test("the site's first language is the default, and the last of two quick choices is shown", async () => {
  setResponses({ "update/demo.json": record });
  await loadSiteConfig();
  setResponses({
    getCommonViewData: {
      website_settings: { webTitle: "Lucky" },
      agent_lang_opts: [{ name: "english" }, { name: "vietnam" }],
    },
  });
  await reloadCommonViewData();
  expect(readPreference("Language")).toBe("English");
  await Promise.all([chooseLanguage("Thailand"), chooseLanguage("Vietnam")]);
  expect(useTextTable.getState().code).toBe("vi");
  await Promise.all([chooseLanguage("Thailand"), chooseLanguage("Vietnam")]);
  expect(useTextTable.getState().code).toBe("vi");
});

test("translations contain the site's name, and unknown messages of the back office are shown as plain text", async () => {
  writePreference("Language", "English");
  await applyLanguage();
  useTextTable.setState({ table: { Hi: "Welcome to AppName" } });
  expect(localised("Hi")).toBe("Welcome to Demo");
  expect(localised("Akun Anda diblokir.")).toBe("Akun Anda diblokir.");
  expect(localised("<p>Akun <b>Anda</b><br>diblokir.</p>")).toBe("Akun Anda diblokir.");
  useTextTable.setState({ table: { "Something went wrong!": "Oh" } });
  expect([localised("null"), localised(undefined), t("Retry")]).toEqual(["Oh", "Oh", "Retry"]);
});

test("crash reports are only sent if the site has enabled them, and don't identify the player", async () => {
  setResponses({ "update/demo.json": { ...record, analytics: false } });
  await loadSiteConfig();
  office.clearRequests();
  reportAppError("520", "subGameLaunch", "other");
  expect(office.requests()).toEqual([]);
  setResponses({ "update/demo.json": record });
  await loadSiteConfig();
  reportAppError("520", "subGameLaunch", "other");
  const request = office.requests().at(-1);
  expect(Object.keys(request?.headers ?? {})).toEqual(["Content-Type", "Apikey"]);
  expect([...new URLSearchParams(request?.text).keys()]).toEqual([
    "error_code",
    "agent_code",
    "route",
    "message",
    "app_version",
  ]);
});
