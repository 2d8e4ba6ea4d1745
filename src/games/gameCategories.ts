import type { PageKey } from "~/core/pages";
import { useSiteState } from "~/core/siteState";
import type { TextKey } from "~/core/texts/texts";

/** A kind of game that has a tab, a menu entry and a page. `name` is its page key and the key of its text. */
export type GameCategoryEntry = { slug: string; name: Extract<PageKey, TextKey>; badge?: "HOT" | "New" };

const gameCategoryList: GameCategoryEntry[] = [
  { slug: "slots", name: "slots", badge: "HOT" },
  { slug: "live", name: "live", badge: "HOT" },
  { slug: "sports", name: "sports" },
  { slug: "keno", name: "keno", badge: "HOT" },
  { slug: "3d-games", name: "3d-games", badge: "HOT" },
  { slug: "casino", name: "casino" },
  { slug: "fish-hunter", name: "fish-hunter" },
  { slug: "lottery", name: "lottery", badge: "New" },
  { slug: "poker", name: "p2p" },
  { slug: "rng", name: "rng" },
  { slug: "others", name: "others" },
  { slug: "cockfight", name: "cockfight" },
  { slug: "e-games", name: "e-games" },
];

const noSlugs: string[] = [];

/** Those that we know, in the site's own order. */
export const gameCategoriesOf = (slugs: string[]): GameCategoryEntry[] =>
  slugs.flatMap((slug) => gameCategoryList.find((entry) => entry.slug === slug) ?? []);

export const useSiteGameCategories = (): GameCategoryEntry[] =>
  gameCategoriesOf(useSiteState((s) => s.common?.categories ?? noSlugs));

/** The page that lists a category of the catalogue. */
export const categoryPageKey = (slug: string): string =>
  gameCategoryList.find((entry) => entry.slug === slug)?.name ?? slug;
