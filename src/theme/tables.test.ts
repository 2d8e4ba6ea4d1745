// @vitest-environment node
import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { readBlocks, themeValues } from "../../scripts/themeValues.mjs";
import { chooseTable, templateNames, themesOf } from "./chooseTable";

const filesUnder = (folder: string, ending: RegExp) =>
  readdirSync(folder, { encoding: "utf8", recursive: true })
    .filter((name) => ending.test(name))
    .map((name) => `${folder}/${name}`);

const palette = new Map(readBlocks("palette.css").flatMap(({ values }) => values));

test("A stylesheet sets what the palette knows, each once, and its changes for one site at the end", () => {
  const faults = filesUnder("src/theme/tables", /\.css$/).flatMap((path) => {
    const blocks = readBlocks(path.replace("src/theme/", ""));
    const names = blocks.map(({ values }) => values.map(([name]) => name));
    const left = readFileSync(path, "utf8").replace(/[^{}]+\{(\s*--[\w-]+:[^;{}]+;)+\s*\}/g, "");
    const good =
      blocks[0]?.selector === ":root" &&
      blocks.slice(1).every(({ selector }) => /^:root\[data-site="\w+"\]$/.test(selector)) &&
      blocks.length <= 2 &&
      names.every((own) => new Set(own).size === own.length && own.every((name) => palette.has(name))) &&
      left.trim() === "";
    return good ? [] : [path];
  });
  expect(faults).toEqual([]);
});

test("Every theme of every template gives each colour a value", () => {
  const pairs = templateNames.flatMap((template) => themesOf(template).map((id) => ({ template, id })));
  expect(pairs).not.toEqual([]);
  for (const { template, id } of pairs) {
    const files = chooseTable(template, id)?.files ?? [];
    expect(files.at(-1)).toContain(`theme-${id}.css`);
    // Fails on a missing file, a name that nobody sets, and a circle.
    expect(themeValues(files).size).toBe(palette.size);
  }
});

test("The client's stylesheets use no name that nobody sets", () => {
  const files = filesUnder("src", /\.(css|tsx?)$/).filter((path) => !/\/tables\/|\.test\./.test(path));
  const sources = files.map((path) => ({ path, text: readFileSync(path, "utf8") }));
  const known = new Set(sources.flatMap(({ text }) => text.match(/--[a-z][\w-]*(?=["'`]?\]?\s*:)/g) ?? []));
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
