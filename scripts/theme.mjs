// npm run theme TEMPLATE ID [SITE]: prints the custom properties of a theme, and the file that sets each of them.
import { exitWithError, prepare, project } from "./prepare.mjs";

prepare();

const { runnerImport } = await import("vite");
/** @type {(file: string) => Promise<any>} */
const loadThemeModule = async (file) =>
  (await runnerImport(`./src/theme/${file}`, { root: project, configFile: false })).module;

const [template, id, site] = process.argv.slice(2);
const { listThemeIds, resolveTheme, templateNames } = await loadThemeModule("resolveTheme.ts");
if (!templateNames.includes(template))
  exitWithError(`Usage: npm run theme TEMPLATE ID [SITE]\nTemplates: ${templateNames.join(", ")}`);
const theme = resolveTheme(template, id);
if (!theme) exitWithError(`Choose one of the themes of ${template}: ${listThemeIds(template).join(", ")}`);

const { resolveThemeValues } = await import("./themeValues.mjs");
const { imagePaths } = await loadThemeModule("images.ts");
const images = Object.entries(imagePaths(theme)).map(([name, path]) => [name, `url("STATIC${path}")`]);
const values = [...resolveThemeValues(theme.files, site, Object.fromEntries(images))];

const nameWidth = Math.max(...values.map(([name]) => name.length));
const lines = values.map(([name, { value, file }]) => `${name.padEnd(nameWidth)}  ${value}  (${file})`);
process.stdout.on("error", () => {}); // "npm run theme ... | head" closes the pipe early.
console.log(
  [`${template} ${theme.theme}; HTML of the site uses ${theme.siteStylesheet}`, ...lines].join("\n"),
);
