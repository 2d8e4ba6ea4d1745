/*
 * Draws a list of games in one of several looks. `designs` maps a look to a tile component and a
 * layout, and `GameSection` makes the tiles first and then puts them into the container that the
 * layout asks for: grid, column, scrolling row or carousel. Row and carousel also take the stepper
 * ref through which the arrow buttons in the heading move them.
 */
import { type ComponentType, useRef } from "react";
import { Carousel, type Stepper } from "~/controls/Carousel";
import { localised } from "~/core/texts/texts";
import type { GamesLook } from "../homeLayouts";
import type { HomeGame } from "../homeView";
import { SectionHeading } from "../SectionHeading";
import { ArrowPair } from "./ArrowPair";
import styles from "./GameSection.module.css";
import {
  CaptionedTile,
  CasinoTile,
  CircleTile,
  GameCard,
  LargeGameCard,
  ListTile,
  NamedTile,
  PictureTile,
  ProviderTile,
  TaggedTile,
  type TileProps,
} from "./gameTiles";
import { casinoPictureUrl, gamePictureUrl } from "./homePictures";
import { TileRow } from "./TileRow";

/**
 * The members are told apart by their shape: two are plain strings, and of the two objects only
 * one has `row`.
 */
type Layout =
  /** Height of the row in pixels, and width of its tiles. */
  { row: number; tile: string } | { slideWidth: number; interval: number } | "grid" | "column";

type Design = {
  Tile: ComponentType<TileProps>;
  layout: Layout;
  /** Adds a line and arrow buttons to the heading. */
  arrows?: true;
};

const carouselLayout = (slideWidth: number, interval: number) => ({ slideWidth, interval });
/** Width of a tile if three tiles and the beginning of a fourth are visible. */
const thirdOfRow = "calc((100cqw - 40px) / 3)";

/**
 * The record must have an entry for each `GamesLook`, or it doesn't compile. The widths in `cqw`
 * follow the container: at 400 pixels `thirdOfRow` gives (400 - 40) / 3 = 120, so three tiles take
 * 360 and 40 are left for the fourth and the gaps.
 */
const designs: Record<GamesLook, Design> = {
  circles: { Tile: CircleTile, layout: carouselLayout(1 / 4, 2500) },
  pictures: { Tile: PictureTile, layout: carouselLayout(1 / 2, 2500) },
  captionedRow: { Tile: CaptionedTile, layout: { row: 140, tile: thirdOfRow } },
  captionedSlides: { Tile: CaptionedTile, layout: carouselLayout(0.3, 2500) },
  namedRow: { Tile: NamedTile, layout: { row: 140, tile: thirdOfRow } },
  tagged: { Tile: TaggedTile, layout: "grid" },
  casinoRow: { Tile: CasinoTile, layout: { row: 130, tile: "calc((100cqw - 30px) / 3 + 10px)" } },
  list: { Tile: ListTile, layout: "column" },
  cards: {
    // These small components are made once, with the module. Made during rendering, they would be
    // a new type each time, and React would mount the tiles anew.
    Tile: ({ game }) => <GameCard game={game} url={gamePictureUrl(game)} />,
    layout: { row: 150, tile: "110px" },
  },
  casinoCards: {
    Tile: ({ game }) => <GameCard game={game} url={casinoPictureUrl(game)} />,
    layout: carouselLayout(0.29, 1000),
  },
  largeCards: {
    Tile: ({ game }) => <LargeGameCard game={game} url={gamePictureUrl(game)} />,
    layout: { row: 200, tile: "160px" },
    arrows: true,
  },
  largeCasinoCards: {
    Tile: ({ game }) => <LargeGameCard game={game} url={casinoPictureUrl(game)} />,
    layout: carouselLayout(0.46, 1000),
    arrows: true,
  },
  providerCards: { Tile: ProviderTile, layout: carouselLayout(1 / 2, 2500) },
};

/**
 * The key is the array itself, not its contents: a response with a new array gets a new order.
 * Being weak, the map doesn't keep old lists in memory.
 */
const shuffledCache = new WeakMap<HomeGame[], HomeGame[]>();

/** Shuffles the games once per response, so that they are in the same order when the player returns. */
const shuffleOnce = (games: HomeGame[]): HomeGame[] => {
  const cached = shuffledCache.get(games);
  if (cached) return cached;
  // Each game draws its number once, before sorting, so comparisons stay consistent. `map` makes a
  // new array, so `sort` leaves the caller's list as it was.
  const result = games
    .map((game) => ({ game, order: Math.random() }))
    .sort((a, b) => a.order - b.order)
    .map(({ game }) => game);
  shuffledCache.set(games, result);
  return result;
};

type Props = { games: HomeGame[]; look: GamesLook; heading?: string };

export function GameSection({ games, look, heading }: Props) {
  // `arrows` shows only together with a heading, since the buttons stand beside it.
  const { Tile, layout, arrows } = designs[look];
  // Handed to the row or carousel below and read by `ArrowPair`. Grid and column don't take it, so
  // arrows in such a design would move nothing.
  const stepper = useRef<Stepper>(null);
  // Row and carousel need a label even when no heading is shown, hence the fallback.
  const label = localised(heading ?? "Hot Games");
  // Only the grid is shuffled. The other layouts keep the order of the list.
  const tiles = (layout === "grid" ? shuffleOnce(games) : games).map((game) => (
    <Tile key={game.id} game={game} />
  ));
  // The two strings have to be ruled out before `"row" in layout`, because `in` throws on a
  // string. What then remains is the carousel's layout, whose fields are passed on as props. In a
  // row the wrapper around a tile takes over its key, since the wrapper is now the list's direct
  // child.
  return (
    <div className={styles.section}>
      {heading && (
        <div className={arrows ? styles.withArrows : ""}>
          <SectionHeading text={heading} />
          {arrows && <ArrowPair list={stepper} />}
        </div>
      )}
      {layout === "grid" ? (
        <div className={styles.grid}>{tiles}</div>
      ) : layout === "column" ? (
        <div className={styles.column}>{tiles}</div>
      ) : "row" in layout ? (
        <TileRow label={label} height={layout.row} stepper={stepper}>
          {tiles.map((tile) => (
            <div key={tile.key} className={styles.item} style={{ width: layout.tile }}>
              {tile}
            </div>
          ))}
        </TileRow>
      ) : (
        <Carousel className={styles.slides} label={label} {...layout} stepper={stepper}>
          {tiles}
        </Carousel>
      )}
    </div>
  );
}
