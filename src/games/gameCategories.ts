import type { PageKey } from "~/core/pages";
import { categorySlug } from "~/core/records/commonViewData";
import { list, object } from "~/core/records/read";
import { useSiteState } from "~/core/siteState";
import type { TextKey } from "~/core/texts/texts";

/** A game category with a tab, a menu entry and a page. `name` is its page key and its translation key. */
type GameCategoryEntry = { slug: string; name: Extract<PageKey, TextKey>; badge?: "HOT" | "New" };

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

/**
 * Returns the slugs of the categories that contain games. Doesn't parse the games, because that would delay the first
 * page.
 */
const findSlugsWithGames = (games: unknown) =>
  Object.entries(object(games) ?? {}).flatMap(([name, value]) =>
    list(value).length > 0 ? [categorySlug(name)] : [],
  );

/** Returns the categories that the client knows, in the order of `slugs`. */
export const findGameCategories = (slugs: string[]): GameCategoryEntry[] =>
  slugs.flatMap((slug) => gameCategoryList.find((entry) => entry.slug === slug) ?? []);

/** The site's categories. A category without games has no badge, because nothing there is hot or new. */
export const useSiteGameCategories = (): GameCategoryEntry[] => {
  const { categories = noSlugs, games } = useSiteState((s) => s.common) ?? {};
  const filled = findSlugsWithGames(games);
  return findGameCategories(categories).map((entry) =>
    filled.includes(entry.slug) ? entry : { ...entry, badge: undefined },
  );
};

export const categoryPageKey = (slug: string): string =>
  gameCategoryList.find((entry) => entry.slug === slug)?.name ?? slug;
