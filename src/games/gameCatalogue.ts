import { useEffect } from "react";
import { type CommonViewData, categorySlug } from "~/core/records/commonViewData";
import { type GameRecord, readGame } from "~/core/records/game";
import { integer, listOf, object } from "~/core/records/read";
import { refreshCommonViewData } from "~/core/site";
import { useSiteState } from "~/core/siteState";

export type GameCategory = { slug: string; games: GameRecord[] };

const lastPosition = Number.POSITIVE_INFINITY;

const readGames = (value: unknown, slug: string): GameRecord[] =>
  listOf(value, (raw) => ({ position: integer(raw.seq) ?? lastPosition, game: readGame(raw, slug) }))
    .sort((a, b) => (a.position === b.position ? 0 : a.position - b.position))
    .map(({ game }) => game);

/**
 * Returns the categories in the site's order, with unlisted categories last. Games are sorted by `seq`, with those
 * without `seq` last.
 */
export const readCatalogue = ({ categories, games }: Pick<CommonViewData, "categories" | "games">) => {
  const bySlug = new Map<string, GameRecord[]>();
  for (const [name, value] of Object.entries(object(games) ?? {})) {
    const slug = categorySlug(name);
    bySlug.set(slug, [...(bySlug.get(slug) ?? []), ...readGames(value, slug)]);
  }
  const positionOf = (slug: string) =>
    categories.includes(slug) ? categories.indexOf(slug) : categories.length;
  return [...bySlug]
    .map(([slug, list]): GameCategory => ({ slug, games: list }))
    .sort((a, b) => positionOf(a.slug) - positionOf(b.slug));
};

const emptyCatalogue: GameCategory[] = [];
let cached: { common?: CommonViewData; catalogue: GameCategory[] } = { catalogue: emptyCatalogue };

/** Caches the catalogue, so that it is only read again after the site's data has been reloaded. */
const getCatalogue = (common: CommonViewData | undefined): GameCategory[] => {
  if (cached.common !== common)
    cached = { common, catalogue: common ? readCatalogue(common) : emptyCatalogue };
  return cached.catalogue;
};

export const useGameCatalogue = (): GameCategory[] => useSiteState((s) => getCatalogue(s.common));

/**
 * Refetches the catalogue when a page opens, unless it was requested a few seconds ago. The page shows the cached games
 * in the meantime.
 */
export const useCatalogueRefresh = () => {
  useEffect(refreshCommonViewData, []);
};

/**
 * Finds the game with this code. If there is none, returns a game whose provider slug equals `code` or is part of it.
 */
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
