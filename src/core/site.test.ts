import { beforeEach, expect, test, vi } from "vitest";
import { type HttpRequest, sendRequest } from "~/platform/http";
import { readText, writeText } from "~/platform/preferences";
import { reportAppError } from "./crashReport";
import { loadProviderSettings, loadSiteConfig, reloadCommonViewData } from "./site";
import { useSiteState } from "./siteState";
import { applyLanguage, chooseLanguage } from "./texts/language";
import { localised, t, useTextTable } from "./texts/texts";

vi.mock("~/platform/http", () => ({ sendRequest: vi.fn() }));
const sent = vi.mocked(sendRequest);

const record = {
  baseUrl: "/site/api",
  "d-key": "DEMO",
  version: "9.0.0",
  merchant: "Fennic",
  "banner-height": "tall",
  analytics: true,
};

/** Answers by the end of the address; an unknown one is an empty node. */
const answers = (byEnd: Record<string, unknown>) => {
  sent.mockImplementation(async ({ address }: HttpRequest) => {
    const end = Object.keys(byEnd).find((part) => address.endsWith(part));
    const body = end ? byEnd[end] : null;
    return typeof body === "number"
      ? { status: body, body: "{}" }
      : { status: 200, body: JSON.stringify(body) };
  });
};

beforeEach(() => {
  sent.mockReset();
  localStorage.clear();
  useSiteState.setState({ config: undefined, common: undefined, providers: { wallets: [] } });
});

test.each([
  ["its own node", { "update/demo.json": record }],
  ["a redirect with a blank behind it", { "config/demo.json": "other ", "update/other.json": record }],
  [
    "a database that wants a sign-in",
    { "demo.json": 401, "signUp?key=demo": { idToken: "T" }, "demo.json?auth=T": record },
  ],
])("finds the site by %s", async (_, byEnd) => {
  answers(byEnd);
  await expect(loadSiteConfig()).resolves.toEqual({ updateDue: true });
  expect(useSiteState.getState().config).toMatchObject({
    siteCode: "DEMO",
    siteTemplateName: "fennic",
    bannerHeight: undefined,
  });
  expect(useSiteState.getState().config?.baseUrl).toMatch(/^http.*\/site\/api\/$/);
});

test.each([
  ["neither node nor redirect", {}],
  ["a record without an address", { "update/demo.json": { version: "1" } }],
  ["a refused sign-in", { "demo.json": 403, "signUp?key=demo": {} }],
])("says so when there is %s", async (_, byEnd) => {
  answers(byEnd);
  await expect(loadSiteConfig()).rejects.toThrow();
});

test("provider settings come from the device while their version holds", async () => {
  answers({ "update/demo.json": { ...record, globalConfigPath: "/site/config/global" } });
  await loadSiteConfig();
  answers({ "/new/version.json": "4", "/new.json": { version: 4, wallets: [{ name: "idn" }] } });
  await loadProviderSettings();
  sent.mockClear();
  useSiteState.setState({ providers: { wallets: [] } });
  await loadProviderSettings();
  expect(useSiteState.getState().providers.wallets).toHaveLength(1);
  expect(sent.mock.calls.map(([r]) => r.address.split("/").at(-1))).toEqual(["version.json"]);
});

test("half a reply of the site's settings is a failure and changes nothing", async () => {
  answers({ "update/demo.json": record });
  await loadSiteConfig();
  answers({ getCommonViewData: { theme_number: "3" } });
  await expect(reloadCommonViewData()).rejects.toThrow();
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
  expect(readText("Language")).toBe("English");
  await Promise.all([chooseLanguage("Thailand"), chooseLanguage("Vietnam")]);
  expect(useTextTable.getState().code).toBe("vi");
  await Promise.all([chooseLanguage("Thailand"), chooseLanguage("Vietnam")]);
  expect(useTextTable.getState().code).toBe("vi");
});

test("texts name the site; unknown words of the back office stay as they are", async () => {
  writeText("Language", "English");
  await applyLanguage();
  useTextTable.setState({ table: { Hi: "Welcome to AppName" } });
  expect(localised("Hi")).toBe("Welcome to Demo");
  expect(localised("Akun Anda diblokir.")).toBe("Akun Anda diblokir.");
  useTextTable.setState({ table: { "Something went wrong!": "Oh" } });
  expect([localised("null"), localised(undefined), t("Retry")]).toEqual(["Oh", "Oh", "Retry"]);
});

test("a crash report goes out only while the site wants it, and names nobody", async () => {
  answers({ "update/demo.json": { ...record, analytics: false } });
  await loadSiteConfig();
  sent.mockClear();
  reportAppError("520", "subGameLaunch", "other");
  expect(sent).not.toHaveBeenCalled();
  answers({ "update/demo.json": record });
  await loadSiteConfig();
  reportAppError("520", "subGameLaunch", "other");
  const request = sent.mock.calls.at(-1)?.[0];
  expect(Object.keys(request?.headers ?? {})).toEqual(["Content-Type", "Apikey"]);
  expect([...new URLSearchParams(request?.text).keys()]).toEqual([
    "error_code",
    "agent_code",
    "route",
    "message",
    "app_version",
  ]);
});
