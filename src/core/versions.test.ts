import { expect, test } from "vitest";
import { isOlder } from "./versions";

test.each([
  ["1.9.1", "1.10", true],
  ["1.10", "1.9.1", false],
  ["1.2.9", "1.2.10", true],
  ["1.2", "1.2.0", false],
  ["1.2.3-beta", "9.0", false],
  ["1.0", undefined, false],
])("version %s is older than %s: %s", (installed, newest, older) => {
  expect(isOlder(installed, newest)).toBe(older);
});
