import templates from "./templates.json";

type Template = {
  /** IDs and ranges of IDs, such as "0-16 20". */
  themes: string;
  /** Theme ID for all IDs that aren't in `themes`. Without a fallback, the current theme stays. */
  fallback?: number;
  /** Maps theme IDs to the template whose stylesheet they use. */
  borrowedFrom?: Record<string, string>;
  /** Maps theme IDs to the theme whose stylesheet for the site's own HTML they use. */
  siteStylesheets?: Record<string, number>;
};

export type ResolvedTheme = {
  template: string;
  theme: number;
  /** Stylesheets in `tables/`. Later ones override earlier ones. */
  files: string[];
  /** Name of the stylesheet for the site's own HTML. */
  siteStylesheet: string;
};

const templatesByName: Record<string, Template> = templates;
export const templateNames = Object.keys(templatesByName);

/** Themes that only exist for one template, so they have no stylesheet in `tables/common/`. */
const idsWithoutCommonFile = [33, 99];

export function listThemeIds(template: string): number[] {
  return (templatesByName[template]?.themes ?? "").split(" ").flatMap((range) => {
    const [from = Number.NaN, to = from] = range.split("-").map(Number);
    return Array.from({ length: to - from + 1 }, (_, i) => from + i);
  });
}

/**
 * Accepts IDs from the back office ("7") and from the configuration ("theme_7"). Returns `undefined` if the template
 * has neither this theme nor a fallback.
 */
export function resolveTheme(
  template: string | undefined,
  theme?: string | number,
): ResolvedTheme | undefined {
  const name = template !== undefined && Object.hasOwn(templatesByName, template) ? template : "tarvel";
  const { fallback, borrowedFrom, siteStylesheets } = templatesByName[name] as Template;
  const requestedId = Number(/^(?:theme_)?(\d+)$/.exec(String(theme).trim())?.[1]);
  const id = listThemeIds(name).includes(requestedId) ? requestedId : fallback;
  if (id === undefined) return undefined;
  const ownFile = `${borrowedFrom?.[id] ?? name}/theme-${id}.css`;
  return {
    template: name,
    theme: id,
    files: idsWithoutCommonFile.includes(id) ? [ownFile] : [`common/theme-${id}.css`, ownFile],
    siteStylesheet: `theme-${siteStylesheets?.[id] ?? id}.css`,
  };
}
