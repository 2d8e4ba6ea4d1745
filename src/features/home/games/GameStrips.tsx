/*
 * Renders horizontal strips of games for the home page: first the hot games that the caller passes
 * in, then one strip for each category of the catalogue that has games. `Strip` puts a translated
 * heading above a scrollable `TileRow`. Hot games are `HomeGame` records and go through
 * `GameButton`, whereas catalogue games are `GameRecord` records, whose taps all go to the one
 * handler from `useGameTap`.
 */
import type { ReactNode } from "react";
import type { GameRecord } from "~/core/records/game";
import { localised } from "~/core/texts/texts";
import { CategoryBadge } from "~/games/CategoryBadge";
import { useGameCatalogue } from "~/games/gameCatalogue";
import { categoryPageKey } from "~/games/gameCategories";
import { gameImageUrl } from "~/games/gamePictures";
import { useGameTap } from "~/games/useGameTap";
import type { HomeGame } from "../homeView";
import { GameButton, TilePicture } from "./GameButton";
import styles from "./GameStrips.module.css";
import { gamePictureUrl } from "./homePictures";
import { TileRow } from "./TileRow";

/**
 * The height follows the width of the query container: at 375px it is (375 - 55) / 4 + 28 = 108px.
 * `children` must be an array, because `TileRow` reads its length.
 */
function Strip({ heading, children }: { heading: string; children: ReactNode[] }) {
  const name = localised(heading);
  return (
    <div className={styles.strip}>
      <h2 className="readable">{name}</h2>
      <div className={styles.box}>
        <TileRow label={name} inset={0} height="calc((100cqw - 55px) / 4 + 28px)">
          {children}
        </TileRow>
      </div>
    </div>
  );
}

type TileProps = { game: GameRecord; onTap: (game: GameRecord) => void };

/** A separate component, so that only the tiles near the screen are rendered. A row may have hundreds of games. */
const Tile = ({ game, onTap }: TileProps) => (
  <button type="button" className={styles.game} onClick={() => onTap(game)}>
    <TilePicture category={game.listedUnder} url={gameImageUrl(game)} className={styles.picture} />
    <span className={styles.name}>{game.name}</span>
  </button>
);

/** The hot games, followed by one row per category. A single hot game or category isn't shown. */
export function GameStrips({ hotGames }: { hotGames: HomeGame[] }) {
  // Empty categories are dropped before the counts below, so they neither get a row nor help to
  // reach the minimum of two.
  const categories = useGameCatalogue().filter(({ games }) => games.length > 0);
  const tap = useGameTap("home");
  // Must stay below both hooks, which have to run on every render. The two groups are also checked
  // separately further down: with one hot game and three categories, only the categories appear.
  if (hotGames.length < 2 && categories.length < 2) return null;
  return (
    <div className={styles.strips}>
      {hotGames.length > 1 && (
        <Strip heading="Hot Games">
          {hotGames.map((game) => (
            <GameButton key={game.id} game={game} className={styles.hot}>
              <TilePicture category={game.category} url={gamePictureUrl(game)} className={styles.picture} />
              <span className={styles.badge}>
                <CategoryBadge badge="HOT" />
              </span>
              <span className={styles.name}>{game.name}</span>
            </GameButton>
          ))}
        </Strip>
      )}
      {categories.length > 1 &&
        categories.map(({ slug, games }) => (
          <Strip key={slug} heading={categoryPageKey(slug)}>
            {games.map((game) => (
              <Tile key={`${game.id} ${game.code} ${game.name}`} game={game} onTap={tap} />
            ))}
          </Strip>
        ))}
    </div>
  );
}
