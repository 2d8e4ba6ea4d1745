import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { openInAppWindow } from "./inAppWindow";
import type { Fields } from "./links";

const device = vi.hoisted(() => {
  const heard = new Map<string, (event: object) => void>();
  return {
    heard,
    addListener: async (name: string, listener: (event: object) => void) => {
      heard.set(name, listener);
      return { remove: () => heard.delete(name) };
    },
    openInWebView: vi.fn(async (_: { url: string; customHeaders?: object }) => {}),
    close: vi.fn(async () => heard.get("resume")?.({})),
  };
});
const { heard, openInWebView, close } = device;

vi.mock("./device", () => ({ isAndroidApp: true }));
vi.mock("@capacitor/app", () => ({ App: device }));
vi.mock("@capacitor/inappbrowser", () => ({ DefaultWebViewOptions: {}, InAppBrowser: device }));

afterEach(() => {
  vi.unstubAllGlobals();
  vi.clearAllMocks();
});

const onClosed = vi.fn();
const isExitPage = (page: string) => page.includes("exit");
/** The window tells that a page has come, but of the first one no address. */
const come = (url: string) => heard.get("browserPageNavigationCompleted")?.({ url });
const game = "https://game.example/table?exit=site";

test.each([
  ["the site's page after the first one", [game, "https://site.example/?page=exit"]],
  [
    "the site's front page, though the way began there",
    ["https://site.example/go?exit", "https://site.example/?exit"],
  ],
  [
    "another page of the site, though the way began there",
    ["https://site.example/pay/7", "https://site.example/exit?paid=1"],
  ],
  [
    "the first one's own exit, once another page was told of",
    [game, `${game}#/seat/7`, "https://game.example/play", "https://game.example/exit"],
  ],
  [
    "not where a page leads on to, whatever it is told there",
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
])("closes by itself at its end: %s", async (_, [address = "", ...pages]) => {
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  await openInAppWindow(address, { isExitPage, onClosed });
  vi.advanceTimersByTime(9_000);
  heard.get("browserPageLoaded")?.({});
  const end = pages.pop() ?? "";
  for (const page of pages) come(page);
  await vi.dynamicImportSettled();
  expect(close).not.toHaveBeenCalled();
  vi.advanceTimersByTime(7_000);
  come(end);
  // For so long the page before it was to be seen.
  await vi.waitFor(() => expect(onClosed.mock.calls).toEqual([[7_000]]));
  expect(close).toHaveBeenCalledTimes(1);
  expect(heard.size).toBe(0);
});

test("counts as closed once the client is in front again, though Android tells it twice", async () => {
  await openInAppWindow("https://bank.example/pay", { onClosed });
  // Of a swipe back that was only begun.
  document.dispatchEvent(new Event("visibilitychange"));
  expect(onClosed).not.toHaveBeenCalled();
  const resume = heard.get("resume");
  resume?.({});
  resume?.({});
  expect(onClosed.mock.calls).toEqual([[undefined]]);
});

test("a page that Android wouldn't show is left to the device's browser", async () => {
  vi.stubGlobal("location", { protocol: "https:" });
  expect(await openInAppWindow("http://bank.example/pay")).toBe(false);
  expect(await openInAppWindow("https://bank.example/pay")).toBe(true);
});

test("a form is sent by a page of the site's own, in the window", async () => {
  const fields: Fields = [
    ["submit", "a&b"],
    ["note", "50% +1\n#2"],
  ];
  await openInAppWindow("https://bank.example/order?id=7", { fields, site: "https://site.example/api/" });
  const { url = "", customHeaders } = openInWebView.mock.lastCall?.[0] ?? {};
  const [page, sent] = url.split("#");
  expect(page).toMatch(/^https:\/\/site\.example\/form\.html\?0\.\d+$/);
  expect([...new URLSearchParams(sent)]).toEqual([["", "https://bank.example/order?id=7"], ...fields]);
  expect(customHeaders).toHaveProperty("pg-custom");
});
