import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { goToPageKey } from "~/core/goToPageKey";
import { startOfNavigation, useNavigationState } from "~/core/navigationState";
import { goBack } from "./goBack";

let now = Date.now();
beforeEach(() => {
  // Long after the presses of the case before.
  now += 60_000;
  vi.useFakeTimers({ now });
  useNavigationState.setState({ ...startOfNavigation, route: "/dashboard" }, true);
});
afterEach(() => vi.useRealTimers());

test.each([
  [2000, false],
  [2100, true],
])("on the first page a second press after %i ms stays: %s", (pause, stays) => {
  expect(goBack()).toBe(true);
  vi.advanceTimersByTime(pause);
  expect(goBack()).toBe(stays);
});

test("a tap between two presses makes the second one a first", () => {
  expect(goBack()).toBe(true);
  document.body.click();
  expect(goBack()).toBe(true);
});

test("back takes the sub-games away, then the page, then asks", () => {
  goToPageKey("slots");
  useNavigationState.setState({ gameListType: "subList" });
  goBack();
  expect(useNavigationState.getState()).toMatchObject({ gameListType: "main", pageKey: "slots" });
  goBack();
  expect(useNavigationState.getState()).toMatchObject({ pageKey: "Home", category: undefined });
  expect(goBack()).toBe(true);
  expect(goBack()).toBe(false);
});

test("before the first page there is nowhere to go back to", () => {
  useNavigationState.setState({ route: "/splash" });
  expect(goBack()).toBe(false);
});
