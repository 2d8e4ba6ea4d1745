/*
 * Runs `openUrl` against a fake tab and a fake location, which record where a URL went. The setup
 * before each test replaces both objects and the globals that lead to them, so a test only changes
 * what differs, such as a blocked tab or another browser. Refused URLs must leave both objects
 * untouched.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { openUrl } from "./links";

let tab: { opener: unknown; url?: string } | null;
let page: { href: string };

beforeEach(() => {
  tab = { opener: "the client" };
  page = { href: "" };
  // Reads `tab` when it is called, so a test can still set it to `null` to act as a blocked tab.
  vi.stubGlobal("open", (url: string) => tab && Object.assign(tab, { url }));
  // The fake location has no `origin`, so the URLs count as foreign. That is why the `.apk` URL
  // changes to HTTPS, while the other HTTP URL keeps its scheme.
  vi.stubGlobal("location", page);
});
afterEach(() => vi.unstubAllGlobals());

test.each([
  ["https://example.com/a b", "https://example.com/a%20b"],
  ["  HTTP://example.com", "http://example.com/"],
  ["http://example.com/game.apk?v=2", "https://example.com/game.apk?v=2"],
])("the URL %j is opened in a new tab that has no access to the client", async (url, opened) => {
  expect(await openUrl(url)).toBe(true);
  expect(tab).toEqual({ opener: null, url: opened });
});

test("if a new tab is blocked, `openUrl` returns `false`, or replaces the client if `fallbackToSameTab` is set", async () => {
  tab = null;
  expect(await openUrl("https://example.com")).toBe(false);
  expect(page.href).toBe("");
  expect(await openUrl("https://example.com", { fallbackToSameTab: true })).toBe(true);
  expect(page.href).toBe("https://example.com/");
});

const iPhone =
  "Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko)";

test.each([
  [
    "a messenger's in-app browser",
    "doesn't open a new tab",
    "Mobile/15E148 Safari Line/14.9.0",
    false,
    false,
  ],
  ["a client on the home screen", "opens a new tab", "Mobile/15E148", true, true],
  ["Safari", "opens a new tab", "Version/17.5 Mobile/15E148 Safari/604.1", false, true],
])("on an iPhone, %s %s for a form", async (_, _result, browser, matches, opens) => {
  vi.stubGlobal("navigator", { userAgent: `${iPhone} ${browser}` });
  vi.stubGlobal("matchMedia", () => ({ matches }));
  vi.spyOn(HTMLFormElement.prototype, "submit").mockReturnValue();
  // `postForm` builds the form in the document of the window it receives, so the fake tab needs
  // one.
  Object.assign(tab ?? {}, { document });
  expect(await openUrl("https://bank.example/", { fields: [["a", "b"]] })).toBe(opens);
  // For the messenger, `window.open` isn't called at all, so `opener` keeps its initial value.
  expect(tab?.opener).toBe(opens ? null : "the client");
});

test.each([
  "mailto:a@example.com",
  "tel:+6281",
  "viber://chat?number=1",
  "zalo://x",
  "skype:a?chat",
  "tg://resolve?domain=a",
])("the URL %j is opened with an app on the device", async (url) => {
  expect(await openUrl(url)).toBe(true);
  expect(page.href).toBe(url);
});

test.each([
  "javascript:alert(1)",
  "java\nscript:alert(1)",
  " data:text/html,x",
  "httpfoo://example.com",
  "file:///etc/passwd",
  "intent://x#Intent;end",
  "example.com",
  "//example.com",
  "https://",
  "",
])("the URL %j isn't opened", async (url) => {
  expect(await openUrl(url, { fallbackToSameTab: true })).toBe(false);
  expect([page.href, tab?.url]).toEqual(["", undefined]);
});
