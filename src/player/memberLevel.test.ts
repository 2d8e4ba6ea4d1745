import { expect, it } from "vitest";
import { memberLevel } from "./memberLevel";

it.each([
  ["Gold", "Gold"],
  ["gold", "Gold"],
  [" PLATINUM ", "Platinum"],
  ["new", undefined],
  ["Golden", undefined],
  [undefined, undefined],
])("the level named %s is %s", (name, level) => {
  expect(memberLevel(name)).toBe(level);
});
