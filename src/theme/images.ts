import type { ResolvedTheme } from "./resolveTheme";

type Images = Partial<Record<(typeof names)[number], string>>;

/** Custom properties for images. Their default in `palette.css` is `none`. */
const names = [
  "--page-background-image",
  "--header-bar-image",
  "--top-image-url",
  "--title-background-image-url",
  "--game-background-image",
] as const;

const demo19 = "/images/demo-19-body-bg.jpg";
const demo32 = "/images/demo-32-body-bg.jpg";

const backgrounds: Record<string, Images> = {
  "quendo 32": { "--page-background-image": demo32, "--header-bar-image": demo32 },
  "quendo 19": { "--page-background-image": demo19 },
  "bramo 19": { "--page-background-image": demo19 },
  "fennic 32": { "--header-bar-image": demo32 },
  "fennic 19": { "--header-bar-image": demo19 },
};

// Map themes to the theme whose image they use. `ludrenWithoutTitle` lists themes without an image.
const mastivTop: Record<number, number> = { 20: 2, 28: 11, 29: 11 };
const ludrenTitle: Record<number, number> = { 9: 7, 11: 7, 12: 7, 20: 8, 25: 16, 26: 16, 99: 13 };
const ludrenWithoutTitle = [24, 27, 28, 29, 30];

/** Returns the paths of a theme's images on the site's server. */
export function imagePaths({ template, theme }: ResolvedTheme): Images {
  if (template === "mastiv") {
    return { "--top-image-url": `/images/mastiv/mav-top-theme-${mastivTop[theme] ?? theme}.jpg?v=0.1` };
  }
  if (template === "ludren" && !ludrenWithoutTitle.includes(theme)) {
    const file = `theme-title-bg-img-t${ludrenTitle[theme] ?? theme}.png`;
    return { "--title-background-image-url": `/assets/imgs/ludrengaming/${file}` };
  }
  if (template === "tobrin") return { "--game-background-image": "/assets/imgs/tobrins_game_bg.png" };
  return backgrounds[`${template} ${theme}`] ?? {};
}

/** Returns each image property with its CSS value, or with `undefined` if the theme has no such image. */
export function themeImages(theme: ResolvedTheme, staticBase: string): [string, string | undefined][] {
  const paths = imagePaths(theme);
  return names.map((name) => [name, paths[name] && toCssUrl(staticBase + paths[name])]);
}

function toCssUrl(url: string): string | undefined {
  if (!URL.canParse(url, document.baseURI)) return undefined;
  const { protocol, href } = new URL(url, document.baseURI);
  return /^https?:$/.test(protocol) ? `url("${href}")` : undefined;
}
