import { useEffect } from "react";
import { type CommonViewData, categorySlug } from "~/core/records/commonViewData";
import { type GameRecord, readGame } from "~/core/records/game";
import { integer, listOf, object } from "~/core/records/read";
import { refreshCommonViewData } from "~/core/site";
import { useSiteState } from "~/core/siteState";

export type GameCategory = { slug: string; games: GameRecord[] };

const last = Number.POSITIVE_INFINITY;

const readGames = (value: unknown, slug: string): GameRecord[] =>
  listOf(value, (raw) => ({ place: integer(raw.seq) ?? last, game: readGame(raw, slug) }))
    .sort((a, b) => (a.place === b.place ? 0 : a.place - b.place))
    .map(({ game }) => game);

/** Categories in the site's order, those that it doesn't name last; in each the games by their number. */
export const readCatalogue = ({ categories, games }: Pick<CommonViewData, "categories" | "games">) => {
  const bySlug = new Map<string, GameRecord[]>();
  for (const [name, value] of Object.entries(object(games) ?? {})) {
    const slug = categorySlug(name);
    bySlug.set(slug, [...(bySlug.get(slug) ?? []), ...readGames(value, slug)]);
  }
  const place = (slug: string) => (categories.includes(slug) ? categories.indexOf(slug) : categories.length);
  return [...bySlug]
    .map(([slug, list]): GameCategory => ({ slug, games: list }))
    .sort((a, b) => place(a.slug) - place(b.slug));
};

const none: GameCategory[] = [];
let known: { common?: CommonViewData; catalogue: GameCategory[] } = { catalogue: none };

/** Read once for each reply of the site. */
const catalogueOf = (common: CommonViewData | undefined): GameCategory[] => {
  if (known.common !== common) known = { common, catalogue: common ? readCatalogue(common) : none };
  return known.catalogue;
};

/** All games that the site offers. */
export const useGameCatalogue = (): GameCategory[] => useSiteState((s) => catalogueOf(s.common));

/** Pages full of games ask the site anew when they open, behind what is known already. */
export const useCatalogueRefresh = () => {
  useEffect(refreshCommonViewData, []);
};

/** The one game that a tile means: by its code, else by its provider. */
export const findGame = (
  catalogue: GameCategory[],
  category: string | undefined,
  code: string | undefined,
): GameRecord | undefined => {
  if (!category || !code) return undefined;
  const games = catalogue.find(({ slug }) => slug === categorySlug(category))?.games ?? [];
  return (
    games.find((game) => game.code === code) ??
    games.find((game) => game.brandSlug === code) ??
    games.find((game) => game.brandSlug && code.includes(game.brandSlug))
  );
};
