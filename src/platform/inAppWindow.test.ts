import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { sendRequest } from "./http";
import { openInAppWindow, sendForm } from "./inAppWindow";

const closed = vi.fn(async () => {});
const heard = new Map<string, (event: object) => void>();

vi.mock("./device", () => ({ onAndroid: true }));
vi.mock("./http", () => ({ sendRequest: vi.fn() }));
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

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  vi.clearAllMocks();
});

const onClosed = vi.fn();
const endsAt = (page: string) => page.includes("exit");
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
      "https://site.example/?page=exit",
    ],
  ],
])("closes by itself at its end: %s", async (_, [address = "", ...pages]) => {
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  await openInAppWindow(address, { endsAt, onClosed });
  vi.advanceTimersByTime(9_000);
  heard.get("browserPageLoaded")?.({});
  const end = pages.pop() ?? "";
  for (const page of pages) come(page);
  await vi.dynamicImportSettled();
  expect(closed).not.toHaveBeenCalled();
  vi.advanceTimersByTime(7_000);
  come(end);
  // For so long the page before it was to be seen.
  await vi.waitFor(() => expect(onClosed.mock.calls).toEqual([[7_000]]));
  expect(closed).toHaveBeenCalledTimes(1);
  expect(heard.size).toBe(0);
});

test("counts as closed once the client is seen again, though the window says nothing", async () => {
  await openInAppWindow("https://bank.example/pay", { onClosed });
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  document.dispatchEvent(new Event("visibilitychange"));
  // This event is a late one of the window before.
  heard.get("browserClosed")?.({});
  expect(onClosed).not.toHaveBeenCalled();
  hidden.mockReturnValue(false);
  document.dispatchEvent(new Event("visibilitychange"));
  document.dispatchEvent(new Event("visibilitychange"));
  expect(onClosed.mock.calls).toEqual([[undefined]]);
});

test("a page that Android wouldn't show is left to the device's browser", async () => {
  vi.stubGlobal("location", { protocol: "https:" });
  expect(await openInAppWindow("http://bank.example/pay")).toBe(false);
  expect(await openInAppWindow("https://bank.example/pay")).toBe(true);
});

test("a form goes where it is sent on to; a page that comes at once knows its server", async () => {
  const answers = vi.mocked(sendRequest);
  const leadsTo = "https://bank.example/order";
  answers.mockResolvedValueOnce({ status: 308, body: "", leadsTo });
  answers.mockResolvedValueOnce({ status: 303, body: "", leadsTo: `${leadsTo}/7` });
  expect(await sendForm("http://bank.example/order", [["id", "a&b"]])).toBe(`${leadsTo}/7`);
  expect(answers.mock.calls.map(([{ address, text }]) => [address, text])).toEqual([
    ["http://bank.example/order", "id=a%26b"],
    [leadsTo, "id=a%26b"],
  ]);
  answers.mockResolvedValueOnce({ status: 200, body: "<p>8808" });
  expect(await sendForm(leadsTo, [])).toBe(`<base href="${leadsTo}"><p>8808`);
  answers.mockResolvedValueOnce({ status: 200, body: `<head><base href="/">` });
  expect(await sendForm(leadsTo, [])).toMatch('<base href="https://bank.example/"><head>');
  answers.mockResolvedValueOnce({ status: 403, body: "Browsers only" });
  expect(await sendForm(leadsTo, [])).toBe("");
});
