import { expect, test } from "vitest";

/** From the top down. A room may use those that stand below it. */
const rooms = ["app", "features", "games", "money", "player", "controls", "theme", "core", "platform"];

const sources = import.meta.glob<string>("./*/**/*.{ts,tsx}", {
  query: "?raw",
  import: "default",
  eager: true,
});

const importsIn = (source: string) =>
  [...source.matchAll(/(?:from |import\(|import |mock\()"([^"]+)"/g)].map(([, path = ""]) => path);

/** "./features/home/a.ts" and "~/money/balance" give ["features", "home"] and ["money", "balance"]. */
const place = (file: string, path: string): string[] => {
  if (path.startsWith("~/")) return path.slice(2).split("/");
  return new URL(path, `http://src/${file}`).pathname.split("/").filter(Boolean);
};

test("imports go down only, and no feature uses another", () => {
  expect(Object.keys(sources).length).toBeGreaterThan(200);
  const wrong = Object.entries(sources).flatMap(([file, source]) => {
    const [room = "", feature] = place(file, file);
    return importsIn(source)
      .filter((path) => {
        if (!/^[~.]/.test(path)) return false;
        const [usedRoom = "", usedFeature] = place(file, path);
        if (room === "features" && usedRoom === "features") return feature !== usedFeature;
        const above = rooms.slice(0, rooms.indexOf(room));
        return [...above, "demo-site"].includes(usedRoom);
      })
      .map((path) => `${file} uses ${path}`);
  });
  expect(wrong).toEqual([]);
});
