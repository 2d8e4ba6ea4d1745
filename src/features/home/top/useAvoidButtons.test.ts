import { expect, test } from "vitest";
import { freePlace } from "./useAvoidButtons";

test.each([
  ["nothing in its way", [], 300],
  ["a button below its middle", [{ top: 340, bottom: 380 }], 280],
  [
    "no room between two buttons",
    [
      { top: 270, bottom: 310 },
      { top: 350, bottom: 400 },
    ],
    210,
  ],
  ["buttons everywhere", [{ top: 0, bottom: 700 }], 300],
])("with %s the event's picture stands at the right place", (_, taken, place) => {
  expect(freePlace(300, 60, 700, taken)).toBe(place);
});
