/*
 * Reads the imports of the source files and reports those that break the layering of the folders.
 */
import { expect, test } from "vitest";
import { importsIn, placeOf, sources } from "./sources";

/** From the top down. A room may use those that stand below it. */
const rooms = ["app", "features", "games", "money", "player", "controls", "theme", "core", "platform"];

test("imports go down only, and no feature uses another", () => {
  // Without this check, an empty list of sources would pass, because there would be no imports to
  // refuse.
  expect(Object.keys(sources).length).toBeGreaterThan(200);
  const wrong = Object.entries(sources).flatMap(([file, source]) => {
    const [room = "", feature] = placeOf(file, file);
    return importsIn(source)
      .filter((path) => {
        if (!/^[~.]/.test(path)) return false;
        const [usedRoom = "", usedFeature] = placeOf(file, path);
        if (room === "features" && usedRoom === "features") return feature !== usedFeature;
        // For "money" this gives "app", "features" and "games", so a file there may still import
        // from "player" or its own room.
        const above = rooms.slice(0, rooms.indexOf(room));
        return [...above, "demo-site"].includes(usedRoom);
      })
      .map((path) => `${file} uses ${path}`);
  });
  expect(wrong).toEqual([]);
});
