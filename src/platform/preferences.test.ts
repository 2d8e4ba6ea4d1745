import { afterEach, expect, test, vi } from "vitest";
import { onChangeInOtherTab, readFlag, readPreference, writeFlag, writePreference } from "./preferences";

const refusal = () => {
  throw new DOMException("Refused", "SecurityError");
};

afterEach(() => {
  vi.unstubAllGlobals();
  localStorage.clear();
});

test("works without a storage, and with a full one", () => {
  writePreference("Language", "english");
  vi.stubGlobal("localStorage", {
    getItem: () => "english",
    setItem: refusal,
    removeItem: refusal,
  });
  writePreference("Language", "thai");
  expect(readPreference("Language")).toBe("thai");
  vi.stubGlobal("localStorage", { getItem: refusal, setItem: refusal, removeItem: refusal });
  writePreference("email", "a@example.com");
  writePreference("Language", undefined);
  expect([readPreference("email"), readPreference("Language")]).toEqual(["a@example.com", undefined]);
});

test("a flag is what was written as one; anything else is absent", () => {
  writeFlag("flag", false);
  writePreference("odd", '{"a":1}');
  expect([readFlag("flag"), readFlag("odd"), readFlag("none")]).toEqual([false, undefined, undefined]);
  writeFlag("flag", undefined);
  expect(localStorage.getItem("flag")).toBeNull();
});

test.each([
  ["another player", "bela", true, 1],
  ["nobody", undefined, true, 1],
  ["the same player", "anna", true, 0],
  ["another player, on a page that loads anew anyway", "bela", false, 0],
])("a page that was put away comes back to %s", (_, player, persisted, times) => {
  writePreference("player", "anna");
  const listener = vi.fn();
  onChangeInOtherTab("player", listener);
  dispatchEvent(new Event("pagehide"));
  writePreference("player", player);
  dispatchEvent(Object.assign(new Event("pageshow"), { persisted }));
  expect(listener).toHaveBeenCalledTimes(times);
});
