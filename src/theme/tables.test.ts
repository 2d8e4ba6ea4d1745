// @vitest-environment node
import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { readBlocks, resolveThemeValues } from "../../scripts/themeValues.mjs";
import { listThemeIds, resolveTheme, templateNames } from "./resolveTheme";

const filesUnder = (folder: string, ending: RegExp) =>
  readdirSync(folder, { encoding: "utf8", recursive: true })
    .filter((name) => ending.test(name))
    .map((name) => `${folder}/${name}`);

/**
 * Only the names and their number are used below, so it doesn't matter which value a repeated
 * property keeps.
 */
const palette = new Map(readBlocks("palette.css").flatMap(({ values }) => values));

test("a theme's stylesheet only sets palette properties, none twice in a block, and ends with at most one block for a single site", () => {
  const invalidFiles = filesUnder("src/theme/tables", /\.css$/).flatMap((path) => {
    const blocks = readBlocks(path.replace("src/theme/", ""));
    const names = blocks.map(({ values }) => values.map(([name]) => name));
    // Cuts out each block that consists of custom properties only. Whatever remains makes the file
    // invalid, such as a block with `color: red;`, an empty block, or one whose last declaration
    // lacks its semicolon.
    const rest = readFileSync(path, "utf8").replace(/[^{}]+\{(\s*--[\w-]+:[^;{}]+;)+\s*\}/g, "");
    const isValid =
      blocks[0]?.selector === ":root" &&
      blocks.slice(1).every(({ selector }) => /^:root\[data-site="\w+"\]$/.test(selector)) &&
      blocks.length <= 2 &&
      names.every(
        (blockNames) =>
          new Set(blockNames).size === blockNames.length && blockNames.every((name) => palette.has(name)),
      ) &&
      rest.trim() === "";
    return isValid ? [] : [path];
  });
  expect(invalidFiles).toEqual([]);
});

test("each theme of each template has a value for every property of the palette", () => {
  const pairs = templateNames.flatMap((template) => listThemeIds(template).map((id) => ({ template, id })));
  // Without any pairs, the loop below would check nothing and the test would pass.
  expect(pairs).not.toEqual([]);
  for (const { template, id } of pairs) {
    const files = resolveTheme(template, id)?.files ?? [];
    expect(files.at(-1)).toContain(`theme-${id}.css`);
    // Fails if a file is missing, or if a property isn't defined or refers to itself.
    expect(resolveThemeValues(files).size).toBe(palette.size);
  }
});

test("the client's styles only use CSS variables that are defined", () => {
  const files = filesUnder("src", /\.(css|tsx?)$/).filter((path) => !/\/tables\/|\.test\./.test(path));
  const sources = files.map((path) => ({ path, text: readFileSync(path, "utf8") }));
  // Finds `--text:` in CSS and `"--text":` or `["--text"]:` in objects. A name that is only passed
  // to `setProperty` doesn't count, because a comma follows it.
  const known = new Set(sources.flatMap(({ text }) => text.match(/--[a-z][\w-]*(?=["'`]?\]?\s*:)/g) ?? []));
  // Base UI sets these at runtime, so no declaration in `src` is needed.
  const setByBaseUi =
    /^--(anchor|available|positioner|popup|transform|accordion|collapsible|active-tab|toast|drawer|nested)-/;
  const unknown = sources.flatMap(({ path, text }) =>
    [...text.matchAll(/var\((--[a-z][\w-]*)\)|@box (--[\w-]+);/g)]
      .flatMap(([, name = "", box]) => (box ? [box, `${box}-radius`] : name))
      .filter((name) => !known.has(name) && !setByBaseUi.test(name))
      .map((name) => `${path}: ${name}`),
  );
  expect(unknown).toEqual([]);
});
