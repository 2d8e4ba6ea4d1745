import { expect, test } from "vitest";
import { importsIn, placeOf, sources } from "./testing/sources";

/** From the top down. A room may use those that stand below it, and only the lowest one knows the device. */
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

test("imports go down only, and no feature uses another", () => {
  expect(Object.keys(sources).length).toBeGreaterThan(200);
  const wrong = Object.entries(sources).flatMap(([file, source]) => {
    const [room = "", feature] = placeOf(file, file);
    const floor = layers.findIndex((rooms) => rooms.includes(room));
    const closed = layers.slice(0, floor + 1).flat();
    if (!file.includes(".test.")) closed.push("testing");
    return importsIn(source)
      .filter((path) => {
        if (!/^[~.]/.test(path)) return path.startsWith("@capacitor") && room !== "platform";
        const [usedRoom = "", usedFeature] = placeOf(file, path);
        return usedRoom === room ? room === "features" && feature !== usedFeature : closed.includes(usedRoom);
      })
      .map((path) => `${file} uses ${path}`);
  });
  expect(wrong).toEqual([]);
});
