import { expect, test } from "vitest";
import { findFreePosition } from "./useAvoidButtons";

test.each([
  ["no buttons", [], 300],
  ["a button over its lower half", [{ top: 340, bottom: 380 }], 280],
  [
    "two buttons close together",
    [
      { top: 270, bottom: 310 },
      { top: 350, bottom: 400 },
    ],
    210,
  ],
  ["buttons everywhere", [{ top: 0, bottom: 700 }], 300],
])("position of the event image on a page with %s", (_, occupied, position) => {
  expect(findFreePosition(300, 60, 700, occupied)).toBe(position);
});
