import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

const themeFolder = fileURLToPath(new URL("../src/theme/", import.meta.url));

/**
 * Returns the custom properties that each block of a theme's stylesheet sets.
 * @param {string} file relative to src/theme/
 * @returns {{ selector: string, values: [string, string][] }[]}
 */
export function readBlocks(file) {
  const css = readFileSync(themeFolder + file, "utf8").replace(/\/\*[\s\S]*?\*\//g, "");
  return [...css.matchAll(/([^{}]+)\{([^{}]*)\}/g)].map(([, selector = "", body = ""]) => ({
    selector: selector.trim(),
    values: [...body.matchAll(/(--[\w-]+)\s*:\s*([^;]+);/g)].map(([, name = "", value = ""]) => [
      name,
      value
        .replace(/\s+/g, " ")
        .replace(/(?<=\() | (?=\))/g, "")
        .trim(),
    ]),
  }));
}

/**
 * Returns the value of every custom property, with `var()` resolved, and the file that sets it.
 * @param {string[]} themeFiles relative to src/theme/tables/
 * @param {string} [site] code of a site, which may override some colours
 * @param {Record<string, string>} [images] properties that the loader sets
 */
export function resolveThemeValues(themeFiles, site, images = {}) {
  /** @type {Map<string, { value: string, file: string }>} */
  const declared = new Map();
  const files = ["palette.css", ...themeFiles.map((file) => `tables/${file}`)];
  for (const selector of [":root", `:root[data-site="${site}"]`]) {
    for (const file of files) {
      for (const block of readBlocks(file)) {
        if (block.selector !== selector) continue;
        for (const [name, value] of block.values) declared.set(name, { value, file });
      }
    }
  }
  for (const [name, value] of Object.entries(images)) declared.set(name, { value, file: "images.ts" });

  /** @type {(value: string, chain: string[]) => string} */
  const resolve = (value, chain) =>
    value.replace(/var\((--[\w-]+)\)/g, (_, name) => {
      if (chain.includes(name)) throw new Error(`Circular reference: ${[...chain, name].join(" → ")}`);
      const next = declared.get(name);
      if (!next) throw new Error(`${chain.at(-1)} uses ${name}, which isn't defined.`);
      return resolve(next.value, [...chain, name]);
    });
  return new Map(
    [...declared].map(([name, { value, file }]) => [name, { value: resolve(value, [name]), file }]),
  );
}
