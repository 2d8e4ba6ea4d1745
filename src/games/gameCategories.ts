import type { PageKey } from "~/core/pages";
import { categorySlug } from "~/core/records/commonViewData";
import { list, object } from "~/core/records/read";
import { useSiteState } from "~/core/siteState";
import type { TextKey } from "~/core/texts/texts";

/** A kind of game that has a tab, a menu entry and a page. `name` is its page key and the key of its text. */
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

/** Slugs of the categories that hold games. The games aren't read for it, since the first page waits for this. */
const filledSlugs = (games: unknown) =>
  Object.entries(object(games) ?? {}).flatMap(([name, value]) =>
    list(value).length > 0 ? [categorySlug(name)] : [],
  );

/** The categories that the client knows, in the site's own order. */
export const gameCategoriesOf = (slugs: string[]): GameCategoryEntry[] =>
  slugs.flatMap((slug) => gameCategoryList.find((entry) => entry.slug === slug) ?? []);

/** The site's categories. One without games has no badge: nothing is hot or new there. */
export const useSiteGameCategories = (): GameCategoryEntry[] => {
  const { categories = noSlugs, games } = useSiteState((s) => s.common) ?? {};
  const filled = filledSlugs(games);
  return gameCategoriesOf(categories).map((entry) =>
    filled.includes(entry.slug) ? entry : { ...entry, badge: undefined },
  );
};

/** The page that lists a category of the catalogue. */
export const categoryPageKey = (slug: string): string =>
  gameCategoryList.find((entry) => entry.slug === slug)?.name ?? slug;
