/*
 * Checks where an element 60 pixels high, preferably at 300, goes on a page 700 pixels high.
 */
import { expect, test } from "vitest";
import { findFreePosition } from "./useAvoidButtons";

// With two buttons the candidates are 300, 210, 310, 290 and 400. Only 210 and 400 are free, and
// 210 is nearer.
test.each([
  ["no buttons", "stays in place", [], 300],
  ["a button over its lower half", "moves up by 20 pixels", [{ top: 340, bottom: 380 }], 280],
  [
    "two buttons close together",
    "moves up by 90 pixels",
    [
      { top: 270, bottom: 310 },
      { top: 350, bottom: 400 },
    ],
    210,
  ],
  ["buttons everywhere", "stays in place, because there is no free space", [{ top: 0, bottom: 700 }], 300],
])("the event image on a page with %s: %s", (_page, _move, occupied, position) => {
  expect(findFreePosition(300, 60, 700, occupied)).toBe(position);
});
