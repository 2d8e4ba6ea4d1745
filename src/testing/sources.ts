/** The client's own code, for tests of how it hangs together. */
export const sources = import.meta.glob<string>("./*/**/*.{ts,tsx}", {
  base: "../",
  query: "?raw",
  import: "default",
  eager: true,
});

export const importsIn = (source: string) =>
  [...source.matchAll(/(?:from |import\(|import |mock\()"([^"]+)"/g)].map(([, path = ""]) => path);

/** "./features/home/a.ts" and "~/money/balance" give ["features", "home"] and ["money", "balance"]. */
export const placeOf = (file: string, path: string): string[] => {
  if (path.startsWith("~/")) return path.slice(2).split("/");
  return new URL(path, `http://src/${file}`).pathname.split("/").filter(Boolean);
};
