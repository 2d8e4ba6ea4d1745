import { createHash } from "node:crypto";
import { readdirSync, readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

const tables = fileURLToPath(new URL("../src/theme/tables/", import.meta.url));

/** @returns {[name: string, css: string][]} */
const readTables = () =>
  readdirSync(tables, { encoding: "utf8", recursive: true })
    .filter((name) => name.endsWith(".css"))
    .sort()
    .map((name) => [
      name.replaceAll("\\", "/"),
      readFileSync(tables + name, "utf8").replace(/\s*\n\s*/g, ""),
    ]);

/**
 * Adds the stylesheets of all themes to the build, in a folder named after the hash of their contents. If each file
 * name contained a hash, the client would need a list of all file names, with a size of 7 KB.
 * @returns {import("vite").Plugin}
 */
export function themeFiles() {
  /** @type {[name: string, css: string][]} */
  let files = [];
  let folder = "src/theme/tables";
  return {
    name: "theme-files",
    config(_, { command, isPreview }) {
      if (command === "build" && !isPreview) {
        files = readTables();
        const hash = createHash("sha256").update(JSON.stringify(files)).digest("hex").slice(0, 8);
        folder = `assets/themes-${hash}`;
      }
      return { define: { __THEME_FILES__: JSON.stringify(folder) } };
    },
    generateBundle() {
      for (const [name, source] of files)
        this.emitFile({ type: "asset", fileName: `${folder}/${name}`, source });
    },
  };
}
