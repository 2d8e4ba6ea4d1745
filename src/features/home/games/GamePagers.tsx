/*
 * Offers three ways to show a list of games in a carousel under a heading: pages of eight, single
 * games in a strip, and pages of six with large and small tiles. The first two share
 * `renderThumbnail`, the last one draws `Shortcut` tiles. The heading is also the carousel's
 * label, translated by `localised`.
 */
import { Carousel } from "~/controls/Carousel";
import { localised } from "~/core/texts/texts";
import { GameTile } from "~/games/GameTile";
import { ShortcutTile } from "~/games/ShortcutTile";
import { chunkIntoFullPages, chunkList } from "../chunkList";
import type { HomeGame } from "../homeView";
import { SectionHeading } from "../SectionHeading";
import { CategoryPlaceholder, GameButton, useOpenGame } from "./GameButton";
import styles from "./GamePagers.module.css";

type Props = { games: HomeGame[]; heading: string };

/**
 * Goes straight into `map`, so it sets the key itself. A game without an image shows its icon.
 */
const renderThumbnail = (game: HomeGame) => (
  <GameButton key={game.id} game={game} className={styles.thumbnail}>
    <GameTile
      name={game.name}
      image={game.image ?? game.icon}
      placeholder={<CategoryPlaceholder category={game.category} />}
    />
  </GameButton>
);

/** Pages with two rows of four games. */
export function PagesOfEight({ games, heading }: Props) {
  // A page takes its first game's id as key. An empty list still gives one page, which has no
  // games and no key.
  return (
    <div className={styles.section}>
      <SectionHeading text={heading} />
      <Carousel label={localised(heading)} interval={5000} className={styles.eights}>
        {chunkList(games, 8).map((page) => (
          <div key={page[0]?.id} className={styles.eight}>
            {page.map(renderThumbnail)}
          </div>
        ))}
      </Carousel>
    </div>
  );
}

/** Games in an endless carousel. */
export function EndlessStrip({ games, heading }: Props) {
  // Here each game is a slide of its own, a quarter wide, so the list isn't cut into pages.
  return (
    <div className={styles.section}>
      <SectionHeading text={heading} />
      <Carousel label={localised(heading)} slideWidth={1 / 4} interval={1500} className={styles.endless}>
        {games.map(renderThumbnail)}
      </Carousel>
    </div>
  );
}

/**
 * A component of its own because `useOpenGame` is a hook: called inside the loop over a page, the
 * number of hooks would change with the number of games.
 */
function Shortcut({ game, large, caption }: { game: HomeGame; large?: boolean; caption: boolean }) {
  return (
    <ShortcutTile
      label={game.name}
      image={game.image ?? game.icon}
      large={large}
      caption={caption}
      onTap={useOpenGame(game)}
    />
  );
}

/** Pages of six games: one large tile next to two small ones, twice. */
export function PagesOfSix({ games, heading, type }: Props & { type: "Recommended" | "popular" }) {
  // The type decides two things: recommended games get an interval and no captions, popular ones
  // get captions and no interval.
  const recommended = type === "Recommended";
  // In a full page the tiles at index 0 and 3 are large and the other four small. Eight games give
  // the pages 1 to 6 and 3 to 8, so a game can be on two pages. The page keys still differ, here
  // the ids of games 1 and 3.
  return (
    <div className={styles.section}>
      <SectionHeading text={heading} />
      <div className={styles.sixes}>
        <Carousel label={localised(heading)} interval={recommended ? 4000 : undefined} dots>
          {chunkIntoFullPages(games, 6).map((page) => (
            <div key={page[0]?.id} className={styles.six}>
              {page.map((game, index) => (
                <Shortcut key={game.id} game={game} large={index % 3 === 0} caption={!recommended} />
              ))}
            </div>
          ))}
        </Carousel>
      </div>
    </div>
  );
}
