import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

const room = fileURLToPath(new URL("../src/theme/", import.meta.url));

/**
 * The blocks of a theme's stylesheet: what each selector sets.
 * @param {string} file under src/theme/
 * @returns {{ selector: string, values: [string, string][] }[]}
 */
export function readBlocks(file) {
  const css = readFileSync(room + file, "utf8").replace(/\/\*[\s\S]*?\*\//g, "");
  return [...css.matchAll(/([^{}]+)\{([^{}]*)\}/g)].map(([, selector = "", body = ""]) => ({
    selector: selector.trim(),
    values: [...body.matchAll(/(--[\w-]+)\s*:\s*([^;]+);/g)].map(([, name = "", value = ""]) => [
      name,
      value
        .replace(/\s+/g, " ")
        .replace(/\( | (?=\))/g, "")
        .trim(),
    ]),
  }));
}

/**
 * Every property as the browser works it out, with the file that its value stands in.
 * @param {string[]} tables the files of a theme, under src/theme/tables/
 * @param {string} [site] code of a site that may have changes of its own
 * @param {Record<string, string>} [pictures] what the loader sets
 */
export function themeValues(tables, site, pictures = {}) {
  /** @type {Map<string, { value: string, file: string }>} */
  const written = new Map();
  const files = ["palette.css", ...tables.map((file) => `tables/${file}`)];
  for (const selector of [":root", `:root[data-site="${site}"]`]) {
    for (const file of files) {
      for (const block of readBlocks(file)) {
        if (block.selector !== selector) continue;
        for (const [name, value] of block.values) written.set(name, { value, file });
      }
    }
  }
  for (const [name, value] of Object.entries(pictures)) written.set(name, { value, file: "pictures.ts" });

  /** @type {(value: string, above: string[]) => string} */
  const resolve = (value, above) =>
    value.replace(/var\((--[\w-]+)\)/g, (_, name) => {
      if (above.includes(name)) throw new Error(`${[...above, name].join(" → ")} goes in a circle.`);
      const next = written.get(name);
      if (!next) throw new Error(`${above.at(-1)} needs ${name}, which no file sets.`);
      return resolve(next.value, [...above, name]);
    });
  return new Map(
    [...written].map(([name, { value, file }]) => [name, { value: resolve(value, [name]), file }]),
  );
}
