import templates from "./templates.json";

type Template = {
  /** Ids and ranges of ids. */
  themes: string;
  /** Shown for any other id; without it the theme on show stays. */
  otherwise?: number;
  /** Ids whose colours are another template's. */
  borrowed?: Record<string, string>;
  /** Ids whose HTML content takes the stylesheet of another number. */
  sheetNames?: Record<string, number>;
};

export type Table = {
  template: string;
  theme: number;
  /** Under `tables/`, the later over the earlier. */
  files: string[];
  /** The stylesheet that the site's own HTML is shown with. */
  sheetName: string;
};

const all: Record<string, Template> = templates;
export const templateNames = Object.keys(all);

/** Themes that only one template has: they share no file with others. */
const alone = [33, 99];

export function themesOf(template: string): number[] {
  return (all[template]?.themes ?? "").split(" ").flatMap((range) => {
    const [from = Number.NaN, to = from] = range.split("-").map(Number);
    return Array.from({ length: to - from + 1 }, (_, i) => from + i);
  });
}

/** The back office writes a theme as "7", the configuration as "theme_7". */
export function chooseTable(template: string | undefined, theme?: string | number): Table | undefined {
  const name = template !== undefined && Object.hasOwn(all, template) ? template : "tarvel";
  const { otherwise, borrowed, sheetNames } = all[name] as Template;
  const asked = Number(/^(?:theme_)?(\d+)$/.exec(String(theme).trim())?.[1]);
  const chosen = themesOf(name).includes(asked) ? asked : otherwise;
  if (chosen === undefined) return undefined;
  const own = `${borrowed?.[chosen] ?? name}/theme-${chosen}.css`;
  return {
    template: name,
    theme: chosen,
    files: alone.includes(chosen) ? [own] : [`common/theme-${chosen}.css`, own],
    sheetName: `theme-${sheetNames?.[chosen] ?? chosen}.css`,
  };
}
