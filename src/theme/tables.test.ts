// @vitest-environment node
import { readdirSync, readFileSync } from "node:fs";
import { describe, expect, test } from "vitest";
import { readBlocks, themeValues } from "../../scripts/themeValues.mjs";
import { chooseTable, templateNames, themesOf } from "./chooseTable";

const filesUnder = (folder: string, ending: RegExp) =>
  readdirSync(folder, { encoding: "utf8", recursive: true })
    .filter((name) => ending.test(name))
    .map((name) => `${folder}/${name}`);

const palette = new Map(readBlocks("palette.css").flatMap(({ values }) => values));
const resolved = (template: string, theme: number, name: string, site?: string) =>
  themeValues(chooseTable(template, theme)?.files ?? [], site).get(`--${name}`)?.value;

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
  expect(pairs).toHaveLength(354);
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

test("Colours that go together are the same", () => {
  const box = (template: string, theme: number, name: string) =>
    ["", "-radius", "-border", "-shadow"].map((part) => resolved(template, theme, name + part));
  for (const theme of themesOf("tobrin").filter((id) => id !== 20)) {
    const rows = box("tobrin", theme, "last-transaction-ticker-decoration");
    expect(rows, `tobrin ${theme}`).toEqual(box("tobrin", theme, "transaction-item-decoration"));
  }
  const whole = (theme: number) =>
    [...themeValues(chooseTable("tobrin", theme)?.files ?? [])].map(([name, { value }]) => [name, value]);
  expect(whole(19)).toEqual(whole(18));
});

describe("Known values", () => {
  const colours: [string, number, string, string, string?][] = [
    ["tarvel", 7, "header-foreground", "#be363a"],
    ["tarvel", 8, "page-background-end", "#2e2a2a"],
    ["tarvel", 18, "header-bar-color", "#2b075a"],
    ["bramo", 2, "header-bar-color", "#061245"],
    ["wenbar", 2, "header-bar-color", "#051245"],
    ["quendo", 3, "header-foreground", "#f3b22b"],
    ["quendo", 3, "header-foreground", "#f86423", "F8TRNJB"],
    ["quendo", 3, "header-foreground", "#f3b22b", "HX5QWRT"],
    ["quendo", 4, "header-foreground", "#ea803e", "F8TRNJB"],
    ["quendo", 32, "header-bar-color", "#233422"],
    ["pelvar", 0, "wallet-balance-spinner", "#223f69"],
    ["druma", 9, "header-foreground", "#95adce"],
    ["colvey", 8, "page-background-start", "#110e18"],
    ["yurel", 17, "header-foreground", "#c90"],
    ["yurel", 27, "header-bar-color", "#533549"],
    ["mastiv", 29, "header-foreground", "#2d3e4f"],
    ["solnik", 28, "header-bar-color", "#5c61f4"],
    ["tobrin", 22, "header-bar-color", "#00c4af"],
    ["harpel", 27, "header-foreground", "#f3c00a"],
    ["ludren", 28, "header-foreground", "#e94057"],
    ["fennic", 33, "page-background-end", "#2a3d7b"],
    ["garvo", 28, "header-bar-color", "#3463ec"],
    ["zepran", 15, "header-foreground", "#b40707"],
    ["corvun", 0, "page-background-start", "#101529"],
    ["corvun", 28, "header-bar-color", "#396ef8"],
    ["belmot", 14, "header-foreground", "#fedc3d"],
    ["quendo", 0, "inbox-subject-collapsed", "#ccbc98b3"],
    ["tobrin", 0, "home-stat-icon-shader", "radial-gradient(115% 115% at 50% 0, #fbae4a, #fd9541, #fd7e38)"],
  ];
  test.each(colours)("%s %i %s: %s", (template, theme, name, value, site) => {
    expect(resolved(template, theme, name, site)).toBe(value);
  });

  /** Fill, radius, border, shadow; only what the box has. */
  const boxes: [string, number, string, Partial<Record<"fill" | "radius" | "border" | "shadow", string>>][] =
    [
      [
        "tarvel",
        30,
        "home-view-more-button-decoration",
        { fill: "#660228", radius: "5px", shadow: "-1px -1px 0 1px #d4d3cd" },
      ],
      [
        "tarvel",
        0,
        "home-view-more-button-decoration",
        { fill: "linear-gradient(#373f4e, #161b2a)", shadow: "inset 0 -2px #26384d" },
      ],
      [
        "belmot",
        14,
        "top-player-panel-decoration",
        { fill: "radial-gradient(70% 70% at 50% 0, #1c8159, #006d37)", radius: "15px" },
      ],
      [
        "belmot",
        5,
        "home-view-more-button-decoration",
        { fill: "linear-gradient(#424853, #1b1e28)", shadow: "inset 0 -0.5px #fff" },
      ],
      [
        "bramo",
        5,
        "home-view-more-button-decoration",
        { fill: "linear-gradient(#424853, #1b1e28)", shadow: "inset 0 -0.5px #fff" },
      ],
      [
        "garvo",
        9,
        "contact-icon-holder-decoration",
        {
          fill: "radial-gradient(100% 100% at 50% 0, #172a4f, #0a0d13)",
          radius: "10px",
          shadow: "-1px -1px 0 1px #bea64b",
        },
      ],
      [
        "garvo",
        0,
        "home-join-button-decoration",
        {
          fill: "linear-gradient(to right, #d9bd91, #774823)",
          shadow: "inset 1px 0 #0000008a, inset -1px 0 #0000008a",
        },
      ],
      [
        "fennic",
        12,
        "contact-icon-circle-decoration",
        { fill: "#06182b", radius: "50%", shadow: "1px 0 0 1px #fab513" },
      ],
      [
        "ludren",
        13,
        "home-stat-icon-holder-decoration",
        { fill: "#130004", radius: "50%", shadow: "0 -2px 3px 1px #fce04d" },
      ],
      [
        "harpel",
        20,
        "average-time-panel-decoration",
        { fill: "linear-gradient(#252525, #1c1c1c)", radius: "20px 20px 0 0" },
      ],
      [
        "tobrin",
        15,
        "game-card-decoration",
        {
          fill: "none center / cover, linear-gradient(#7c120f, #6f0c0f, #5f0410)",
          radius: "20px",
          shadow: "-1px -1px 0 1px #fee450",
        },
      ],
      ["solnik", 0, "last-withdraw-ticker-decoration", { fill: "#3a506e", radius: "0 0 20px 20px" }],
      [
        "wenbar",
        1,
        "game-card-decoration",
        { fill: "linear-gradient(#3e220b, #281408)", radius: "20px 20px 0 0" },
      ],
      [
        "mastiv",
        29,
        "home-view-more-button-decoration",
        { fill: "#202932", radius: "5px", shadow: "-1px -1px 0 1px #fff" },
      ],
      [
        "mastiv",
        1,
        "home-view-more-button-decoration",
        { fill: "#150500", shadow: "inset 0 1px #cf610b, inset 1px 0 #cf610b, inset -1px 0 #cf610b" },
      ],
      [
        "yurel",
        0,
        "scroll-arrow-box-decoration",
        { fill: "linear-gradient(to right, #7e9abf, #7e9abff0)", radius: "50%" },
      ],
      [
        "colvey",
        2,
        "contact-carousel-decoration",
        { fill: "linear-gradient(#171044, #07052f)", radius: "15px 15px 0 0" },
      ],
      [
        "druma",
        8,
        "home-view-more-button-decoration",
        { fill: "#090202", radius: "5px", shadow: "-1px -1px 0 1px #b042cc" },
      ],
      [
        "pelvar",
        1,
        "contact-icon-circle-decoration",
        { fill: "#2a272a", radius: "50%", shadow: "2px -2px 0 0 #fd8c3e80" },
      ],
      [
        "quendo",
        19,
        "pin-pad-reset-key",
        { fill: "transparent", radius: "25px", border: "1px solid #eea236" },
      ],
      [
        "bramo",
        22,
        "contact-icon-holder-decoration",
        { fill: "#055c57", radius: "100px", shadow: "0 -1px 0 1px #9e9e9e, 0 1px 0 1px #000" },
      ],
    ];
  test.each(boxes)("%s %i %s", (template, theme, name, box) => {
    const shown = {
      fill: resolved(template, theme, name),
      radius: resolved(template, theme, `${name}-radius`),
      border: resolved(template, theme, `${name}-border`),
      shadow: resolved(template, theme, `${name}-shadow`),
    };
    expect(shown).toEqual({ radius: "0", border: "none", shadow: "none", ...box });
  });
});
