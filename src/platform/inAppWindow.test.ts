import { afterEach, expect, test, vi } from "vitest";
import { openInAppWindow } from "./inAppWindow";

const closed = vi.fn(async () => {});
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
    close: () => closed(),
  },
}));

afterEach(() => vi.unstubAllGlobals());

test("closes by itself at its end: not at the first page, whatever its address, nor at a jump within one", async () => {
  const onClosed = vi.fn();
  const endsAt = (page: string) => page.includes("exit");
  await openInAppWindow("https://game.example/?exit=site", { endsAt, onClosed });
  const come = (url: string) => heard.get("browserPageNavigationCompleted")?.({ url });
  for (const url of [
    "https://game.example/?exit=site",
    "https://game.example/?exit=site",
    "https://game.example/?exit=site#/table/7",
    "https://game.example/play",
  ])
    come(url);
  expect(closed).not.toHaveBeenCalled();
  come("https://game.example/exit");
  await vi.waitFor(() => expect(onClosed).toHaveBeenCalledTimes(1));
  expect(closed).toHaveBeenCalledTimes(1);
  expect(heard.size).toBe(0);
});

test("a page that Android wouldn't show is left to the device's browser", async () => {
  vi.stubGlobal("location", { protocol: "https:" });
  expect(await openInAppWindow("http://bank.example/pay")).toBe(false);
  expect(await openInAppWindow("https://bank.example/pay")).toBe(true);
});
