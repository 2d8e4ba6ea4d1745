import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { openInAppBrowser } from "./inAppBrowser";
import type { Fields } from "./links";

const device = vi.hoisted(() => {
  const listeners = new Map<string, (event: object) => void>();
  return {
    listeners,
    addListener: async (name: string, listener: (event: object) => void) => {
      listeners.set(name, listener);
      return { remove: () => listeners.delete(name) };
    },
    openInWebView: vi.fn(async (_: { url: string; customHeaders?: object }) => {}),
    close: vi.fn(async () => listeners.get("resume")?.({})),
  };
});
const { listeners, openInWebView, close } = device;

vi.mock("./device", () => ({ isAndroidApp: true }));
vi.mock("@capacitor/app", () => ({ App: device }));
vi.mock("@capacitor/inappbrowser", () => ({ DefaultWebViewOptions: {}, InAppBrowser: device }));

afterEach(() => {
  vi.unstubAllGlobals();
  vi.clearAllMocks();
});

const onClosed = vi.fn();
const isExitPage = (page: string) => page.includes("exit");
/**
 * Simulates the plugin's event for each further page. Its event for the first page, `browserPageLoaded`, contains no
 * URL.
 */
const navigate = (url: string) => listeners.get("browserPageNavigationCompleted")?.({ url });
const game = "https://game.example/table?exit=site";

test.each([
  ["the site's exit page after a game", [game, "https://site.example/?page=exit"]],
  [
    "the site's front page after another page of the site",
    ["https://site.example/go?exit", "https://site.example/?exit"],
  ],
  [
    "the site's exit page after another page of the site",
    ["https://site.example/pay/7", "https://site.example/exit?paid=1"],
  ],
  [
    "an exit page on the game's server after other pages of that server",
    [game, `${game}#/seat/7`, "https://game.example/play", "https://game.example/exit"],
  ],
  [
    "the site's exit page, but not at pages with that URL in a parameter",
    [
      game,
      "https://play.example/?exit=https%3A%2F%2Fsite.example",
      "https://play.example/?exit=https%3A%2F%2Fsite.example#/table/7",
      "https://bank.example/code?order=7&TermUrl=https://site.example/exit",
      "https://bank.example/done?exitUrl=/paid",
      `https://bank.example/order?data=${encodeURIComponent('{"to":"https://site.example/exit"}')}`,
      "https://bank.example/order?data={%22to%22:%22\\/exit%22}",
      "https://bank.example/pay?with=id%3D7%26to%3Dhttps%253A%252F%252Fsite.example%252Fexit",
      "https://bank.example/card#to=https://site.example/exit",
      "https://site.example/?page=exit",
    ],
  ],
])("the in-app browser closes when it reaches %s", async (_, [url = "", ...pages]) => {
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  await openInAppBrowser(url, { isExitPage, onClosed });
  vi.advanceTimersByTime(9_000);
  listeners.get("browserPageLoaded")?.({});
  const end = pages.pop() ?? "";
  for (const page of pages) navigate(page);
  await vi.dynamicImportSettled();
  expect(close).not.toHaveBeenCalled();
  vi.advanceTimersByTime(7_000);
  navigate(end);
  // The time for which the previous page was shown.
  await vi.waitFor(() => expect(onClosed.mock.calls).toEqual([[7_000]]));
  expect(close).toHaveBeenCalledTimes(1);
  expect(listeners.size).toBe(0);
});

test("`onClosed` is called once when the client is in front again, even if Android reports that twice", async () => {
  await openInAppBrowser("https://bank.example/pay", { onClosed });
  // This event also fires if the player starts to swipe back, but stays.
  document.dispatchEvent(new Event("visibilitychange"));
  expect(onClosed).not.toHaveBeenCalled();
  const resume = listeners.get("resume");
  resume?.({});
  resume?.({});
  expect(onClosed.mock.calls).toEqual([[undefined]]);
});

test("the in-app browser opens HTTPS pages, but no plain HTTP pages", async () => {
  vi.stubGlobal("location", { protocol: "https:" });
  expect(await openInAppBrowser("http://bank.example/pay")).toBe(false);
  expect(await openInAppBrowser("https://bank.example/pay")).toBe(true);
});

test("for a URL with form fields, the in-app browser opens the site's form.html, which posts them", async () => {
  const fields: Fields = [
    ["submit", "a&b"],
    ["note", "50% +1\n#2"],
  ];
  await openInAppBrowser("https://bank.example/order?id=7", { fields, site: "https://site.example/api/" });
  const { url = "", customHeaders } = openInWebView.mock.lastCall?.[0] ?? {};
  const [page, sent] = url.split("#");
  expect(page).toMatch(/^https:\/\/site\.example\/form\.html\?0\.\d+$/);
  expect([...new URLSearchParams(sent)]).toEqual([["", "https://bank.example/order?id=7"], ...fields]);
  expect(customHeaders).toHaveProperty("pg-custom");
});
