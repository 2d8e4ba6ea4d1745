import { readPreference, writePreference } from "~/platform/preferences";
import { themeImages } from "./images";
import { type ResolvedTheme, resolveTheme } from "./resolveTheme";

// Replaces the rule in `readable.css` for browsers that don't support it.
if (!CSS.supports("color: lab(from color-mix(in srgb, red, red) l a b)"))
  import("./readableFallback").then(({ keepTextReadable }) => keepTextReadable()).catch(() => {});

export type ThemeOptions = {
  template?: string;
  theme?: string | number;
  /** Code of the site. Some sites change a few colours of their theme. */
  site?: string;
  /** Base URL of the site's images. */
  staticBase: string;
};

/**
 * Preference that stores the last theme. `index.html` uses its `colour` as the background until the theme has loaded.
 */
const preferenceKey = "prefsFireTheme";

/** Removes the colours that `index.html` has set, because they would override those of the theme. */
const removeInitialColours = () => {
  const { style } = document.documentElement;
  for (const name of ["background", "--page-background-start", "--page-background-end"])
    style.removeProperty(name);
};

let requestedKey = "";
let current = { key: "", siteStylesheet: "theme-2.css", links: [] as HTMLLinkElement[] };
let pendingChange = Promise.resolve();

/** Name of the current theme's stylesheet for the site's own HTML. */
export const currentSiteStylesheet = () => current.siteStylesheet;

/** Shows a theme as soon as its files are loaded. Until then, and if they can't be loaded, the previous theme stays. */
export function showTheme(options: ThemeOptions): Promise<void> {
  // If the template has neither this theme nor a fallback, the current theme stays. If there is no current theme, the
  // default theme is shown.
  const defaultTheme = current.links.length === 0 ? resolveTheme(undefined) : undefined;
  const theme = resolveTheme(options.template, options.theme) ?? defaultTheme;
  if (!theme) return pendingChange;
  const key = JSON.stringify([theme.template, theme.theme, options.site, options.staticBase]);
  if (key !== requestedKey) {
    requestedKey = key;
    pendingChange = applyTheme(theme, options, key);
  }
  return pendingChange;
}

export const isThemeRemembered = () => readPreference(preferenceKey) !== undefined;

/** Shows the theme of the last visit. */
export async function showRememberedTheme(staticBase: string): Promise<void> {
  try {
    const { template, theme, site } = JSON.parse(readPreference(preferenceKey) ?? "");
    await showTheme({ template, theme, site, staticBase });
  } catch {
    // No theme is stored, so the colours of `palette.css` are used.
  }
  removeInitialColours();
}

async function applyTheme(resolved: ResolvedTheme, options: ThemeOptions, key: string) {
  const links = resolved.files.map(addStylesheet);
  const loaded = await Promise.all(links.map(waitForStylesheet));
  if (requestedKey !== key || loaded.includes(false)) {
    for (const link of links) link.remove();
    if (requestedKey === key) requestedKey = current.key;
    return;
  }
  const root = document.documentElement;
  for (const link of links) link.media = "all";
  for (const link of current.links) link.remove();
  for (const [name, image] of themeImages(resolved, options.staticBase)) {
    if (image) root.style.setProperty(name, image);
    else root.style.removeProperty(name);
  }
  if (options.site) root.dataset.site = options.site;
  else delete root.dataset.site;
  removeInitialColours();
  current = { key, siteStylesheet: resolved.siteStylesheet, links };

  const colour = getComputedStyle(root).getPropertyValue("--page-background-start");
  writePreference(
    preferenceKey,
    JSON.stringify({ template: resolved.template, theme: resolved.theme, site: options.site, colour }),
  );
}

function addStylesheet(file: string): HTMLLinkElement {
  const link = document.createElement("link");
  link.rel = "stylesheet";
  link.media = "not all";
  link.fetchPriority = "high"; // By default, stylesheets that don't apply yet load last.
  link.href = `${import.meta.env.BASE_URL}${__THEME_FILES__}/${file}`;
  return document.head.appendChild(link);
}

/** Timeout for stylesheets, in milliseconds. */
const stylesheetTimeout = 4000;

/**
 * Resolves to `true` if the stylesheet contains rules, otherwise to `false`. Some servers respond to every URL with a
 * web page. Other servers never respond, so there is a timeout.
 */
const waitForStylesheet = (link: HTMLLinkElement) =>
  new Promise<boolean>((resolve) => {
    link.onload = () => resolve(Boolean(link.sheet?.cssRules.length));
    link.onerror = () => resolve(false);
    setTimeout(() => resolve(false), stylesheetTimeout);
  });
