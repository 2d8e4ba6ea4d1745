import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { openAddress } from "./links";

let tab: { opener: unknown; address?: string } | null;
let page: { href: string };

beforeEach(() => {
  tab = { opener: "the client" };
  page = { href: "" };
  vi.stubGlobal("open", (address: string) => tab && Object.assign(tab, { address }));
  vi.stubGlobal("location", page);
});
afterEach(() => vi.unstubAllGlobals());

test.each([
  ["https://example.com/a b", "https://example.com/a%20b"],
  ["  HTTP://example.com", "http://example.com/"],
  ["http://example.com/game.apk?v=2", "https://example.com/game.apk?v=2"],
])("opens %s in a tab that can't reach the client", async (address, opened) => {
  expect(await openAddress(address)).toBe(true);
  expect(tab).toEqual({ opener: null, address: opened });
});

test("says when the browser has blocked the tab; for a tap the address takes the client's place", async () => {
  tab = null;
  expect(await openAddress("https://example.com")).toBe(false);
  expect(page.href).toBe("");
  expect(await openAddress("https://example.com", { orHere: true })).toBe(true);
  expect(page.href).toBe("https://example.com/");
});

test.each([
  "mailto:a@example.com",
  "tel:+6281",
  "viber://chat?number=1",
  "zalo://x",
  "skype:a?chat",
  "tg://resolve?domain=a",
])("hands %s to the device", async (address) => {
  expect(await openAddress(address)).toBe(true);
  expect(page.href).toBe(address);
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
])("refuses %j", async (address) => {
  expect(await openAddress(address, { orHere: true })).toBe(false);
  expect([page.href, tab?.address]).toEqual(["", undefined]);
});
