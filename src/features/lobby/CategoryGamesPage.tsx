/*
 * Shows the games of one category, found in the catalogue by its slug. A provider's sub-games
 * replace them while the navigation state asks for that, and the category "others" is split into
 * sections by kind. In every case the tiles are drawn by the same list component, which also
 * handles the empty list.
 */
import { Fragment } from "react";
import { useNavigationState } from "~/core/navigationState";
import type { GameRecord } from "~/core/records/game";
import { useSiteState } from "~/core/siteState";
import { localised, t } from "~/core/texts/texts";
import { GameImageTile } from "~/games/GameImageTile";
import { useCatalogueRefresh, useGameCatalogue } from "~/games/gameCatalogue";
import { categoryPageKey } from "~/games/gameCategories";
import { useSubGames } from "~/games/gamePages";
import { NamedGameTile } from "~/games/NamedGameTile";
import { useGameTap } from "~/games/useGameTap";
import styles from "./CategoryGamesPage.module.css";
import { useListScrollPosition } from "./useListScrollPosition";

/** Returns the sub-games that a provider offers instead of a single game, or `undefined` if they aren't shown. */
const useShownSubGames = (slug: string): GameRecord[] | undefined => {
  // The slug is compared too, so that a sub-list opened for another category doesn't appear here.
  const shown = useNavigationState((s) => s.gameListType === "subList" && s.category === slug);
  const { games } = useSubGames();
  return shown ? games : undefined;
};

/** Groups the games of the page "others" by kind. */
export const groupOtherGames = (games: GameRecord[]) => {
  // The order matters twice: it is the order of the sections, and a game that matches both kinds
  // goes to the first. A game without a category ends up in "others".
  const kinds = ["cockfight", "rng"] as const;
  const kindOf = ({ category }: GameRecord) => kinds.find((kind) => category?.includes(kind)) ?? "others";
  return [...kinds, "others" as const]
    .map((kind) => ({ kind, games: games.filter((game) => kindOf(game) === kind) }))
    .filter((section) => section.games.length > 0);
};

/** All games or game providers of a category. */
export function CategoryGamesPage({ slug }: { slug: string }) {
  useCatalogueRefresh();
  // A slug that isn't in the catalogue gives an empty list, and thus the message that there are no
  // games.
  const games = useGameCatalogue().find((category) => category.slug === slug)?.games ?? [];
  const subGames = useShownSubGames(slug);
  const page = useListScrollPosition(subGames);
  // Stays empty for other categories, for sub-games and for "others" without games; the single
  // list below is shown instead. A lone "others" section gets no heading, but a lone "cockfight"
  // section does.
  const sections = slug === "others" && !subGames ? groupOtherGames(games) : [];
  return (
    <div ref={page} className={styles.page}>
      <h1 className={styles.title}>{localised(categoryPageKey(slug))}</h1>
      {slug === "lottery" && <p className={styles.subtitle}>{t("Live Virtual Lottery")}</p>}
      {sections.map((section) => (
        <Fragment key={section.kind}>
          {(section.kind !== "others" || sections.length > 1) && (
            <h2 className={styles.section}>{t(section.kind)}</h2>
          )}
          <Games slug={slug} games={section.games} />
        </Fragment>
      ))}
      {sections.length === 0 && <Games slug={slug} games={subGames ?? games} />}
    </div>
  );
}

function Games({ slug, games }: { slug: string; games: GameRecord[] }) {
  const tap = useGameTap("category");
  // The banner layout applies to sports only. It uses image tiles for all games and makes the
  // first one large; otherwise only games without a name get an image tile.
  const banner = useSiteState((s) => !!s.config?.sabaSportsBanner) && slug === "sports";
  // Must stay below the hooks, which have to run in the same order whether or not there are games.
  if (games.length === 0) return <p className={styles.empty}>{t("No Games Found")}</p>;
  return (
    <ul className={`${styles.games} ${banner ? styles.banner : ""} ${slug === "vere4v" ? styles.wide : ""}`}>
      {games.map((game, index) => (
        <li key={`${game.code} ${game.id} ${game.subId}`}>
          {banner || !game.name ? (
            <GameImageTile game={game} large={banner && index === 0} onTap={tap} />
          ) : (
            <NamedGameTile game={game} onTap={tap} />
          )}
        </li>
      ))}
    </ul>
  );
}
