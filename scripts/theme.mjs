// npm run theme TEMPLATE ID [SITE]: prints every colour of a theme, and the file that sets it.
import { exitWithError, prepare, project } from "./prepare.mjs";

prepare();

const { runnerImport } = await import("vite");
/** @type {(file: string) => Promise<any>} */
const load = async (file) =>
  (await runnerImport(`./src/theme/${file}`, { root: project, configFile: false })).module;

const [template, id, site] = process.argv.slice(2);
const { chooseTable, templateNames, themesOf } = await load("chooseTable.ts");
if (!templateNames.includes(template))
  exitWithError(`Usage: npm run theme TEMPLATE ID [SITE]\nTemplates: ${templateNames.join(", ")}`);
const table = chooseTable(template, id);
if (!table) exitWithError(`Choose one of the themes of ${template}: ${themesOf(template).join(", ")}`);

const { themeValues } = await import("./themeValues.mjs");
const { picturePaths } = await load("pictures.ts");
const pictures = Object.entries(picturePaths(table)).map(([name, path]) => [name, `url("STATIC${path}")`]);
const values = [...themeValues(table.files, site, Object.fromEntries(pictures))];

const nameWidth = Math.max(...values.map(([name]) => name.length));
const lines = values.map(([name, { value, file }]) => `${name.padEnd(nameWidth)}  ${value}  (${file})`);
process.stdout.on("error", () => {}); // "npm run theme ... | head" closes the pipe early.
console.log([`${template} ${table.theme}; HTML of the site uses ${table.sheetName}`, ...lines].join("\n"));
