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

/** An unknown address is an empty node. */
const answers = (byEnd: Record<string, unknown>) => {
  office.answers = { "": null, ...byEnd };
};

beforeEach(() => {
  localStorage.clear();
  useSiteState.setState({ config: undefined, common: undefined, providers: { wallets: [] } });
});

test.each([
  ["its own node", { "update/demo.json": record }],
  ["a redirect with a blank behind it", { "config/demo.json": "other ", "update/other.json": record }],
  [
    "a database that wants a sign-in",
    { "demo.json": withStatus(401), "signUp?key=demo": { idToken: "T" }, "demo.json?auth=T": record },
  ],
])("finds the site by %s", async (_, byEnd) => {
  answers(byEnd);
  await expect(loadSiteConfig()).resolves.toEqual({ updateDue: false });
  expect(useSiteState.getState().config).toMatchObject({
    siteCode: "DEMO",
    siteTemplateName: "fennic",
    bannerHeight: undefined,
  });
  expect(useSiteState.getState().config?.baseUrl).toMatch(/^http.*\/site\/api\/$/);
});

test.each([
  ["neither node nor redirect", {}, "no JSON"],
  ["a record without an address", { "update/demo.json": { baseURL: "/site/api" } }, '"baseUrl"'],
  ["an address without its scheme", { "update/demo.json": { baseUrl: "site.example/api/" } }, '"https://"'],
  ["a refused sign-in", { "demo.json": withStatus(403), "signUp?key=demo": {} }, undefined],
])(
  "says so when there is %s, and to whoever wrote the record what is wrong with it",
  async (_, byEnd, fault) => {
    const told = vi.spyOn(console, "error").mockImplementation(() => {});
    answers(byEnd);
    await expect(loadSiteConfig()).rejects.toThrow();
    expect(told.mock.calls).toEqual(fault ? [[expect.stringContaining(fault)]] : []);
    told.mockRestore();
  },
);

test("a database that wants a sign-in sees one account a phone, until that one is refused", async () => {
  let accounts = 0;
  const newAccount = () => {
    accounts++;
    return { idToken: `T${accounts}`, refreshToken: `R${accounts}` };
  };
  answers({
    "demo.json": withStatus(401),
    "demo.json?auth=T1": record,
    "demo.json?auth=T2": record,
    "signUp?key=demo": newAccount,
    "token?key=demo": ({ text }: HttpRequest) =>
      text?.endsWith("refresh_token=R1") ? { id_token: "T1", refresh_token: "R1" } : withStatus(400),
  });
  for (let start = 0; start < 3; start++) await loadSiteConfig();
  expect(accounts).toBe(1);
  office.answers["token?key=demo"] = withStatus(429);
  await expect(loadSiteConfig()).rejects.toThrow();
  expect(accounts).toBe(1);
  office.answers["token?key=demo"] = withStatus(400);
  await loadSiteConfig();
  expect([accounts, readPreference("anonymousAccount")]).toEqual([2, "R2"]);
});

test("provider settings come from the device while their version holds", async () => {
  const gameLaunchEvent = { category: "reels" };
  answers({ "update/demo.json": { ...record, globalConfigPath: "/site/config/global", gameLaunchEvent } });
  await loadSiteConfig();
  expect(useSiteState.getState().config?.gameLaunchEvent).toEqual(gameLaunchEvent);
  answers({ "/new/version.json": "4", "/new.json": { version: 4, wallets: [{ name: "idn" }] } });
  await loadProviderSettings();
  office.forget();
  useSiteState.setState({ providers: { wallets: [] } });
  await loadProviderSettings();
  expect(useSiteState.getState().providers.wallets).toHaveLength(1);
  expect(office.asked()).toEqual(["version.json"]);
  // The site's own event is over: these settings name none.
  expect(useSiteState.getState().config?.gameLaunchEvent).toBeUndefined();
});

test("provider settings are read with the anonymous sign-in, and a missing node doesn't replace them", async () => {
  answers({ "update/demo.json": { ...record, globalConfigPath: "/site/config/global" } });
  await loadSiteConfig();
  answers({
    "/new/version.json": withStatus(401),
    "/new.json": withStatus(401),
    "signUp?key=demo": { idToken: "T" },
    "/new/version.json?auth=T": "5",
    "/new.json?auth=T": { version: 4, wallets: [{ name: "idn" }] },
  });
  await loadProviderSettings();
  // A slow network needs longer for this file than for the site's record.
  expect(office.requests("/new.json?auth=T")).toMatchObject([{ timeout: 60_000 }]);
  office.answers["/new.json?auth=T"] = null;
  await loadProviderSettings();
  expect(office.requests("/new.json?auth=T")).toHaveLength(2);
  expect(useSiteState.getState().providers.wallets).toHaveLength(1);
  expect(readPreference("global-configs")).toContain("idn");
});

test("half a reply of the site's settings is a failure and changes nothing", async () => {
  answers({ "update/demo.json": record });
  await loadSiteConfig();
  answers({ getCommonViewData: { theme_number: "3" } });
  await expect(reloadCommonViewData()).rejects.toThrow();
  answers({ getCommonViewData: { exception: "ErrorException", message: "Server Error" } });
  await reloadCommonViewData();
  expect(useSiteState.getState().common).toBeUndefined();
});

test("the site's first language is remembered once known; a player's choice goes before it", async () => {
  answers({ "update/demo.json": record });
  await loadSiteConfig();
  answers({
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

test("texts name the site; unknown words of the back office stay as they are", async () => {
  writePreference("Language", "English");
  await applyLanguage();
  useTextTable.setState({ table: { Hi: "Welcome to AppName" } });
  expect(localised("Hi")).toBe("Welcome to Demo");
  expect(localised("Akun Anda diblokir.")).toBe("Akun Anda diblokir.");
  expect(localised("<p>Akun <b>Anda</b><br>diblokir.</p>")).toBe("Akun Anda diblokir.");
  useTextTable.setState({ table: { "Something went wrong!": "Oh" } });
  expect([localised("null"), localised(undefined), t("Retry")]).toEqual(["Oh", "Oh", "Retry"]);
});

test("a crash report goes out only while the site wants it, and names nobody", async () => {
  answers({ "update/demo.json": { ...record, analytics: false } });
  await loadSiteConfig();
  office.forget();
  reportAppError("520", "subGameLaunch", "other");
  expect(office.requests()).toEqual([]);
  answers({ "update/demo.json": record });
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
