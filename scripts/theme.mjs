// npm run theme TEMPLATE ID [SITE]: every colour of a theme, and the file to change it in.
import { giveUp, prepare, project } from "./prepare.mjs";

prepare();

const { runnerImport } = await import("vite");
/** @type {(file: string) => Promise<any>} */
const load = async (file) =>
  (await runnerImport(`./src/theme/${file}`, { root: project, configFile: false })).module;

const [template, id, site] = process.argv.slice(2);
const { chooseTable, templateNames, themesOf } = await load("chooseTable.ts");
if (!templateNames.includes(template)) giveUp(`Which template? One of ${templateNames.join(", ")}.`);
const table = chooseTable(template, id);
if (!table)
  giveUp(
    `${template} has the themes ${themesOf(template).join(", ")}; for any other id the theme on show stays.`,
  );

const { themeValues } = await import("./themeValues.mjs");
const { picturePaths } = await load("pictures.ts");
const pictures = Object.entries(picturePaths(table)).map(([name, path]) => [name, `url("STATIC${path}")`]);
const values = [...themeValues(table.files, site, Object.fromEntries(pictures))];

const wide = Math.max(...values.map(([name]) => name.length));
const lines = values.map(([name, { value, file }]) => `${name.padEnd(wide)}  ${value}  (${file})`);
process.stdout.on("error", () => {}); // "npm run theme ... | head" reads no further.
console.log(
  [`${template} ${table.theme}, with ${table.sheetName} for the site's own HTML`, ...lines].join("\n"),
);
