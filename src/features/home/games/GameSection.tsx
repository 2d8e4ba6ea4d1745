import { type ComponentType, useRef } from "react";
import { Carousel, type Stepper } from "~/controls/Carousel";
import { localised } from "~/core/texts/texts";
import type { Look } from "../homeLayouts";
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
import { casinoPicture, gamePicture } from "./homePictures";
import { TileRow } from "./TileRow";

type Frame =
  /** Height and width of the tiles. */
  { row: number; tile: string } | { share: number; every: number } | "grid" | "column";

type Design = {
  Tile: ComponentType<TileProps>;
  frame: Frame;
  /** The heading has a rule, and arrows that move the games. */
  arrows?: true;
};

const slides = (share: number, every: number) => ({ share, every });
/** Three of them and the beginning of a fourth fit beside each other. */
const aThird = "calc((100cqw - 40px) / 3)";

const designs: Record<Look, Design> = {
  circles: { Tile: CircleTile, frame: slides(1 / 4, 2500) },
  pictures: { Tile: PictureTile, frame: slides(1 / 2, 2500) },
  captionedRow: { Tile: CaptionedTile, frame: { row: 140, tile: aThird } },
  captionedSlides: { Tile: CaptionedTile, frame: slides(0.3, 2500) },
  namedRow: { Tile: NamedTile, frame: { row: 140, tile: aThird } },
  tagged: { Tile: TaggedTile, frame: "grid" },
  casinoRow: { Tile: CasinoTile, frame: { row: 130, tile: "calc((100cqw - 30px) / 3 + 10px)" } },
  list: { Tile: ListTile, frame: "column" },
  cards: {
    Tile: ({ game }) => <GameCard game={game} address={gamePicture(game)} />,
    frame: { row: 150, tile: "110px" },
  },
  casinoCards: {
    Tile: ({ game }) => <GameCard game={game} address={casinoPicture(game)} />,
    frame: slides(0.29, 1000),
  },
  largeCards: {
    Tile: ({ game }) => <LargeGameCard game={game} address={gamePicture(game)} />,
    frame: { row: 200, tile: "160px" },
    arrows: true,
  },
  largeCasinoCards: {
    Tile: ({ game }) => <LargeGameCard game={game} address={casinoPicture(game)} />,
    frame: slides(0.46, 1000),
    arrows: true,
  },
  providerCards: { Tile: ProviderTile, frame: slides(1 / 2, 2500) },
};

const shuffledCache = new WeakMap<HomeGame[], HomeGame[]>();

/** Mixed once for each reply, so that whoever comes back finds the games where they were. */
const shuffled = (games: HomeGame[]): HomeGame[] => {
  const known = shuffledCache.get(games);
  if (known) return known;
  const mixture = games
    .map((game) => ({ game, place: Math.random() }))
    .sort((a, b) => a.place - b.place)
    .map(({ game }) => game);
  shuffledCache.set(games, mixture);
  return mixture;
};

type Props = { games: HomeGame[]; look: Look; heading?: string };

/** Games of the home view in one of many looks. */
export function GameSection({ games, look, heading }: Props) {
  const { Tile, frame, arrows } = designs[look];
  const stepper = useRef<Stepper>(null);
  const label = localised(heading ?? "Hot Games");
  const tiles = (frame === "grid" ? shuffled(games) : games).map((game) => (
    <Tile key={game.id} game={game} />
  ));
  return (
    <div className={styles.section}>
      {heading && (
        <div className={arrows ? styles.withArrows : ""}>
          <SectionHeading text={heading} />
          {arrows && <ArrowPair list={stepper} />}
        </div>
      )}
      {frame === "grid" ? (
        <div className={styles.grid}>{tiles}</div>
      ) : frame === "column" ? (
        <div className={styles.column}>{tiles}</div>
      ) : "row" in frame ? (
        <TileRow label={label} height={frame.row} stepper={stepper}>
          {tiles.map((tile) => (
            <div key={tile.key} className={styles.place} style={{ width: frame.tile }}>
              {tile}
            </div>
          ))}
        </TileRow>
      ) : (
        <Carousel className={styles.slides} label={label} {...frame} stepper={stepper}>
          {tiles}
        </Carousel>
      )}
    </div>
  );
}
