/*
 * Checks with fake timers that the second toast, shown at 2500 ms, outlasts the first one's end at
 * 3000 and disappears at 5500.
 */
import { expect, test, vi } from "vitest";
import { showToast, useToast } from "./toast";

test("shows a toast for its full duration if it replaces another one", () => {
  vi.useFakeTimers();
  const shown = () => useToast.getState().toast?.text;
  showToast("first");
  vi.advanceTimersByTime(2500);
  showToast("second");
  vi.advanceTimersByTime(2900);
  expect(shown()).toBe("second");
  vi.advanceTimersByTime(200);
  expect(shown()).toBeUndefined();
  vi.useRealTimers();
});
