import { expect, it } from "vitest";
import { parseMemberLevel } from "./memberLevel";

it.each([
  ["Gold", "Gold"],
  ["gold", "Gold"],
  [" PLATINUM ", "Platinum"],
])('the level name %j means the level "%s"', (name, level) => {
  expect(parseMemberLevel(name)).toBe(level);
});

it.each(["new", "Golden", undefined])("%j isn't the name of a known level", (name) => {
  expect(parseMemberLevel(name)).toBeUndefined();
});
