import { afterEach, expect, test, vi } from "vitest";
import { onChangeElsewhere, readFlag, readText, writeFlag, writeText } from "./preferences";

const refusal = () => {
  throw new DOMException("Refused", "SecurityError");
};

afterEach(() => {
  vi.unstubAllGlobals();
  localStorage.clear();
});

test("works without a storage, and with a full one", () => {
  writeText("Language", "english");
  vi.stubGlobal("localStorage", {
    getItem: () => "english",
    setItem: refusal,
    removeItem: refusal,
  });
  writeText("Language", "thai");
  expect(readText("Language")).toBe("thai");
  vi.stubGlobal("localStorage", { getItem: refusal, setItem: refusal, removeItem: refusal });
  writeText("email", "a@example.com");
  writeText("Language", undefined);
  expect([readText("email"), readText("Language")]).toEqual(["a@example.com", undefined]);
});

test("a flag is what was written as one; anything else is absent", () => {
  writeFlag("flag", false);
  writeText("odd", '{"a":1}');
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
  writeText("player", "anna");
  const listener = vi.fn();
  onChangeElsewhere("player", listener);
  dispatchEvent(new Event("pagehide"));
  writeText("player", player);
  dispatchEvent(Object.assign(new Event("pageshow"), { persisted }));
  expect(listener).toHaveBeenCalledTimes(times);
});
