/*
 * Checks that versions are compared by number, and that a version that can't be parsed never
 * counts as older or newer.
 */
import { expect, test } from "vitest";
import { isOlder } from "./versions";

test.each([
  ["1.9.1", "1.10"],
  ["1.2.9", "1.2.10"],
])("version %s is older than %s", (installed, newest) => {
  expect(isOlder(installed, newest)).toBe(true);
});

// The second column only completes the test's title.
test.each([
  ["1.10", "version 1.9.1", "1.9.1"],
  ["1.2", "version 1.2.0", "1.2.0"],
  ["1.2.3-beta", "version 9.0, because it can't be parsed", "9.0"],
  ["1.0", "a missing version", undefined],
])("version %s isn't older than %s", (installed, _, newest) => {
  expect(isOlder(installed, newest)).toBe(false);
});
