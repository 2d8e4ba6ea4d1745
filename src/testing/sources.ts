/** Source code of the files in the client's folders, by path. For tests of the project's structure. */
export const sources = import.meta.glob<string>("./*/**/*.{ts,tsx}", {
  base: "../",
  query: "?raw",
  import: "default",
  eager: true,
});

export const findImports = (source: string) =>
  [...source.matchAll(/(?:from |import\(|import |mock\()"([^"]+)"/g)].map(([, path = ""]) => path);

/** Resolves an import to its folders and file name: "~/money/balance" gives ["money", "balance"]. */
export const pathSegments = (file: string, path: string): string[] => {
  if (path.startsWith("~/")) return path.slice(2).split("/");
  return new URL(path, `http://src/${file}`).pathname.split("/").filter(Boolean);
};
