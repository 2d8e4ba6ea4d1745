/*
 * Reads the source files as text and lists each import that breaks the layer order, so that a
 * failure names both the file and the path.
 */
import { expect, test } from "vitest";
import { findImports, pathSegments, sources } from "./testing/sources";

/** Layers from top to bottom. A folder may only import from lower layers, and only `platform` may use Capacitor. */
const layers = [
  ["demo-site"],
  ["app"],
  ["features"],
  ["games"],
  ["money"],
  ["player"],
  ["controls"],
  ["theme", "core"],
  ["platform"],
];

test("imports only go to lower layers, features don't import each other, and only `platform` uses Capacitor", () => {
  // Without this, an empty list of sources would pass as a project without violations.
  expect(Object.keys(sources).length).toBeGreaterThan(200);
  const violations = Object.entries(sources).flatMap(([file, source]) => {
    const [folder = "", feature] = pathSegments(file, file);
    const layer = layers.findIndex((folders) => folders.includes(folder));
    // Includes the file's own layer, so `theme` and `core` can't import each other. For `player`,
    // index 5, everything from `demo-site` to `player` is forbidden; imports within the same
    // folder are sorted out below.
    const forbidden = layers.slice(0, layer + 1).flat();
    if (!file.includes(".test.")) forbidden.push("testing");
    return findImports(source)
      .filter((path) => {
        if (!/^[~.]/.test(path)) return path.startsWith("@capacitor") && folder !== "platform";
        const [usedFolder = "", usedFeature] = pathSegments(file, path);
        return usedFolder === folder
          ? folder === "features" && feature !== usedFeature
          : forbidden.includes(usedFolder);
      })
      .map((path) => `${file} uses ${path}`);
  });
  expect(violations).toEqual([]);
});
