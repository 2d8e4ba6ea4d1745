/*
 * Checks when `goBack` handles the key itself (`true`) and when it tells the caller to close the
 * client (`false`). Each test starts on the dashboard with a fresh navigation state and a fake
 * clock, because the exit hint depends on the time between two presses.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { goToPageKey } from "~/core/goToPageKey";
import { initialNavigationState, useNavigationState } from "~/core/navigationState";
import { goBack } from "./goBack";

/**
 * The time of the last hint lives in the module `goBack` and outlasts a test, so the clock has to
 * move forward from test to test.
 */
let now = Date.now();
beforeEach(() => {
  // Long after the last key press of the previous test.
  now += 60_000;
  vi.useFakeTimers({ now });
  useNavigationState.setState({ ...initialNavigationState, route: "/dashboard" }, true);
});
afterEach(() => vi.useRealTimers());

// The limit is inclusive: 2000 <= 2000 still counts as the second press, while 2100 only shows the
// hint again.
test.each([
  [2000, "leaves the client", false],
  [2100, "keeps the client open", true],
])("on the first page, pressing Back again after %i ms %s", (pause, _, staysOpen) => {
  expect(goBack()).toBe(true);
  vi.advanceTimersByTime(pause);
  expect(goBack()).toBe(staysOpen);
});

test("pressing Back, tapping the page and pressing Back again keeps the client open", () => {
  expect(goBack()).toBe(true);
  document.body.click();
  expect(goBack()).toBe(true);
});

test("Back closes the sub-games, then the page; on the home page, only a second press leaves the client", () => {
  goToPageKey("slots");
  useNavigationState.setState({ gameListType: "subList" });
  goBack();
  expect(useNavigationState.getState()).toMatchObject({ gameListType: "main", pageKey: "slots" });
  goBack();
  expect(useNavigationState.getState()).toMatchObject({ pageKey: "Home", category: undefined });
  expect(goBack()).toBe(true);
  expect(goBack()).toBe(false);
});

test("before the first page is shown, pressing Back once leaves the client", () => {
  useNavigationState.setState({ route: "/splash" });
  expect(goBack()).toBe(false);
});
