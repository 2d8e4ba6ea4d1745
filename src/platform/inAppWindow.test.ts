import { afterEach, expect, test, vi } from "vitest";
import { openInAppWindow } from "./inAppWindow";

const heard = new Map<string, (event: object) => void>();

vi.mock("./device", () => ({ onAndroid: true }));
vi.mock("@capacitor/inappbrowser", () => ({
  DefaultWebViewOptions: {},
  InAppBrowser: {
    addListener: async (name: string, listener: (event: object) => void) => {
      heard.set(name, listener);
      return { remove: () => heard.delete(name) };
    },
    openInWebView: async () => {},
  },
}));

afterEach(() => vi.unstubAllGlobals());

test("tells of each new page once, not of jumps within it, and of the end", async () => {
  const onPage = vi.fn();
  const onClosed = vi.fn();
  await openInAppWindow("https://game.example/?exit=site", { onPage, onClosed });
  for (const url of [
    "https://game.example/?exit=site",
    "https://game.example/?exit=site",
    "https://game.example/?exit=site#/table/7",
    "https://game.example/bye",
  ])
    heard.get("browserPageNavigationCompleted")?.({ url });
  expect(onPage.mock.calls.flat()).toEqual(["https://game.example/?exit=site", "https://game.example/bye"]);
  heard.get("browserClosed")?.({});
  expect(onClosed).toHaveBeenCalledTimes(1);
  expect(heard.size).toBe(0);
});

test("a page that Android wouldn't show is left to the device's browser", async () => {
  vi.stubGlobal("location", { protocol: "https:" });
  expect(await openInAppWindow("http://bank.example/pay")).toBe(false);
  expect(await openInAppWindow("https://bank.example/pay")).toBe(true);
});
