import { expect, it } from "vitest";
import { parseMemberLevel } from "./memberLevel";

it.each([
  ["Gold", "Gold"],
  ["gold", "Gold"],
  [" PLATINUM ", "Platinum"],
])('the level name %j means the member level "%s"', (name, level) => {
  expect(parseMemberLevel(name)).toBe(level);
});

it.each(["new", "Golden"])("%j isn't the name of a member level", (name) => {
  expect(parseMemberLevel(name)).toBeUndefined();
});

it("a missing level name means no member level", () => {
  expect(parseMemberLevel(undefined)).toBeUndefined();
});
