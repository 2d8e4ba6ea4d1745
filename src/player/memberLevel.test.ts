import { expect, it } from "vitest";
import { parseMemberLevel } from "./memberLevel";

it.each([
  ["Gold", "Gold"],
  ["gold", "Gold"],
  [" PLATINUM ", "Platinum"],
  ["new", undefined],
  ["Golden", undefined],
  [undefined, undefined],
])("reads the level name %j as %s", (name, level) => {
  expect(parseMemberLevel(name)).toBe(level);
});
