import { readPreference, writePreference } from "~/platform/preferences";
import { chooseTable, type Table } from "./chooseTable";
import { picturesOf } from "./pictures";

// These browsers show themes, too, but the rule in `readable.css` doesn't work in them: a script does its work.
if (!CSS.supports("color: lab(from color-mix(in srgb, red, red) l a b)"))
  import("./readableByScript").then(({ watchColours }) => watchColours()).catch(() => {});

export type Look = {
  template?: string;
  theme?: string | number;
  /** The site's code: some sites change a few colours of their theme. */
  site?: string;
  /** Where the site's pictures lie. */
  staticBase: string;
};

/** What was shown last. `index.html` paints its `colour` before any file has loaded. */
const memory = "prefsFireTheme";

/** Takes away what `index.html` has painted with: it would hide the theme's own colours. */
const endFirstPaint = () => {
  const { style } = document.documentElement;
  for (const name of ["background", "--page-background-start", "--page-background-end"])
    style.removeProperty(name);
};

let asked = "";
let shown = { asked: "", sheetName: "theme-2.css", links: [] as HTMLLinkElement[] };
let change = Promise.resolve();

/** The stylesheet that goes with the theme on show, for HTML that the site itself wrote. */
export const siteSheetName = () => shown.sheetName;

/** Shows a theme as soon as its files are there; until then, and if they don't come, the old one stays. */
export function showTheme(look: Look): Promise<void> {
  // A template that lacks the theme leaves the one on show; at the very first start that is the usual one.
  const usual = shown.links.length === 0 ? chooseTable(undefined) : undefined;
  const table = chooseTable(look.template, look.theme) ?? usual;
  if (!table) return change;
  const wish = JSON.stringify([table.template, table.theme, look.site, look.staticBase]);
  if (wish !== asked) {
    asked = wish;
    change = swap(table, look, wish);
  }
  return change;
}

export const isThemeRemembered = () => readPreference(memory) !== undefined;

/** What was shown last time, before the site has answered. */
export async function showRememberedTheme(staticBase: string): Promise<void> {
  try {
    const { template, theme, site } = JSON.parse(readPreference(memory) ?? "");
    await showTheme({ template, theme, site, staticBase });
  } catch {
    // Nothing is remembered: the palette's own colours stand.
  }
  endFirstPaint();
}

async function swap(table: Table, look: Look, wish: string) {
  const links = table.files.map(addSheet);
  const loaded = await Promise.all(links.map(hasLoaded));
  if (asked !== wish || loaded.includes(false)) {
    for (const link of links) link.remove();
    if (asked === wish) asked = shown.asked;
    return;
  }
  const root = document.documentElement;
  for (const link of links) link.media = "all";
  for (const link of shown.links) link.remove();
  for (const [name, picture] of picturesOf(table, look.staticBase)) {
    if (picture) root.style.setProperty(name, picture);
    else root.style.removeProperty(name);
  }
  if (look.site) root.dataset.site = look.site;
  else delete root.dataset.site;
  endFirstPaint();
  shown = { asked: wish, sheetName: table.sheetName, links };

  const colour = getComputedStyle(root).getPropertyValue("--page-background-start");
  writePreference(
    memory,
    JSON.stringify({ template: table.template, theme: table.theme, site: look.site, colour }),
  );
}

function addSheet(file: string): HTMLLinkElement {
  const link = document.createElement("link");
  link.rel = "stylesheet";
  link.media = "not all";
  link.fetchPriority = "high"; // Otherwise a sheet that doesn't apply yet comes last.
  link.href = `${import.meta.env.BASE_URL}${__THEME_FILES__}/${file}`;
  return document.head.appendChild(link);
}

/** How long the player waits for colours. */
const stylesheetTimeout = 4000;

/** Some hosts answer any address with a page: only a sheet with rules counts. Others never answer at all. */
const hasLoaded = (link: HTMLLinkElement) =>
  new Promise<boolean>((resolve) => {
    link.onload = () => resolve(Boolean(link.sheet?.cssRules.length));
    link.onerror = () => resolve(false);
    setTimeout(() => resolve(false), stylesheetTimeout);
  });
