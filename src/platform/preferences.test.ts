/*
 * Checks where a setting ends up when local storage works, refuses writes or refuses everything,
 * how flags are parsed, and when a page that was hidden notices a change. The module's `memory`
 * map isn't emptied between tests, so a key that storage refused in one test, such as `email`, is
 * still found there by later ones.
 */
import { afterEach, expect, test, vi } from "vitest";
import { onChangeInOtherTab, readFlag, readPreference, writeFlag, writePreference } from "./preferences";

const throwSecurityError = () => {
  throw new DOMException("Refused", "SecurityError");
};

afterEach(() => {
  // The stubs have no `clear`, so the real storage must be back before the next line.
  vi.unstubAllGlobals();
  localStorage.clear();
});

test("settings are kept in memory if local storage is full or blocked", () => {
  writePreference("Language", "english");
  vi.stubGlobal("localStorage", {
    getItem: () => "english",
    setItem: throwSecurityError,
    removeItem: throwSecurityError,
  });
  writePreference("Language", "thai");
  // Storage still answers "english", so "thai" can only come from `memory`, which is read first.
  expect(readPreference("Language")).toBe("thai");
  vi.stubGlobal("localStorage", {
    getItem: throwSecurityError,
    setItem: throwSecurityError,
    removeItem: throwSecurityError,
  });
  writePreference("email", "a@example.com");
  // Deletes "thai" from `memory` even though `removeItem` throws.
  writePreference("Language", undefined);
  expect([readPreference("email"), readPreference("Language")]).toEqual(["a@example.com", undefined]);
});

test("`readFlag` returns `undefined` if the setting isn't a boolean", () => {
  writeFlag("flag", false);
  writePreference("odd", '{"a":1}');
  expect([readFlag("flag"), readFlag("odd"), readFlag("none")]).toEqual([false, undefined, undefined]);
  writeFlag("flag", undefined);
  expect(localStorage.getItem("flag")).toBeNull();
});

test.each([
  ["calls the listener if another player has logged in while the page was hidden", 1, "bela", true],
  ["calls the listener if the player has logged out while the page was hidden", 1, undefined, true],
  ["doesn't call the listener if the player is the same when the page is shown again", 0, "anna", true],
  ["doesn't call the listener if the page has been loaded again instead of restored", 0, "bela", false],
])("`onChangeInOtherTab` %s", (_, times, player, persisted) => {
  writePreference("player", "anna");
  const listener = vi.fn();
  onChangeInOtherTab("player", listener);
  dispatchEvent(new Event("pagehide"));
  // Must run between `pagehide`, which remembers "anna", and `pageshow`, which compares.
  writePreference("player", player);
  dispatchEvent(Object.assign(new Event("pageshow"), { persisted }));
  expect(listener).toHaveBeenCalledTimes(times);
});
