/*
 * The tiles in which the home page can show a game or provider. Each one wraps its content in a
 * `GameButton` for the game and differs in its classes, in the captions and logos around the
 * picture, and in the source of the picture. `gamePictureUrl` prefers `image`, `casinoPictureUrl`
 * prefers `icon`, and two cards leave the choice to their caller. The tiles keep no state.
 */
import { localised, t } from "~/core/texts/texts";
import { categoryPageKey } from "~/games/gameCategories";
import type { HomeGame } from "../homeView";
import { GameButton, ProviderLogo, TilePicture } from "./GameButton";
import styles from "./gameTiles.module.css";
import { casinoPictureUrl, gamePictureUrl, iconUrl, imageUrl } from "./homePictures";

export type TileProps = { game: HomeGame };

/** Round logo of a game provider. */
export const CircleTile = ({ game }: TileProps) => (
  <GameButton game={game} className={styles.circle}>
    <TilePicture category={game.category} url={imageUrl("roundLogos", game.image)} />
  </GameButton>
);

/**
 * The picture alone, without a visible name. `icon` is only used if `image` gives no URL.
 */
export const PictureTile = ({ game }: TileProps) => (
  <GameButton game={game} className={styles.square}>
    <TilePicture category={game.category} url={gamePictureUrl(game)} />
  </GameButton>
);

/** Shows the game's name and the provider's logo below the image. */
export const CaptionedTile = ({ game }: TileProps) => (
  <GameButton game={game} className={styles.captioned}>
    <TilePicture category={game.category} url={gamePictureUrl(game)} />
    <span className={styles.bar}>
      <span className={styles.name}>{game.name}</span>
      <ProviderLogo url={imageUrl("smallLogos", game.providerLogo)} />
    </span>
  </GameButton>
);

/**
 * Like `CaptionedTile` but without the provider's logo. Both use the `captioned` and `bar`
 * classes, so a change to those styles affects both tiles.
 */
export const NamedTile = ({ game }: TileProps) => (
  <GameButton game={game} className={styles.captioned}>
    <TilePicture category={game.category} url={gamePictureUrl(game)} />
    <span className={`${styles.bar} ${styles.small}`}>
      <span className={styles.name}>{game.name}</span>
    </span>
  </GameButton>
);

export const TaggedTile = ({ game }: TileProps) => {
  // There are only two tags: a game with any other type, or with none, is tagged as new.
  const hot = game.type === "hot_game";
  return (
    <GameButton game={game} className={styles.tagged}>
      <TilePicture category={game.category} url={casinoPictureUrl(game)} />
      <span className={styles.foot}>
        <span className={styles.kind}>{game.category && localised(categoryPageKey(game.category))}</span>
        <span className={styles.name}>{game.name}</span>
      </span>
      <span className={`${styles.tag} ${hot ? "" : styles.new}`}>{t(hot ? "HOT" : "New")}</span>
    </GameButton>
  );
};

/**
 * `image` has two roles here: it names the round logo, and it is also the fallback for the main
 * picture if `icon` gives no URL. The two are looked up in different folders.
 */
export const CasinoTile = ({ game }: TileProps) => (
  <GameButton game={game} className={styles.casino}>
    <span className={styles.inner}>
      <TilePicture category={game.category} url={casinoPictureUrl(game)} />
      <span className={styles.strip}>
        <ProviderLogo url={imageUrl("roundLogos", game.image)} />
        <span className={styles.name}>{game.name}</span>
      </span>
    </span>
  </GameButton>
);

/**
 * The logo comes from `roundLogo` alone, unlike in `LargeGameCard`, which falls back to `image`.
 */
export const ListTile = ({ game }: TileProps) => (
  <GameButton game={game} className={styles.card}>
    <span className={styles.panel}>
      <TilePicture category={game.category} url={gamePictureUrl(game)} className={styles.round} />
      <ProviderLogo url={imageUrl("roundLogos", game.roundLogo)} size={40} />
      <span className="few-lines">{game.name}</span>
    </span>
  </GameButton>
);

/**
 * The caller passes `url`, so the same card works with either order of `image` and `icon`. It may
 * be undefined if the game has neither.
 */
export const GameCard = ({ game, url }: TileProps & { url: string | undefined }) => (
  <GameButton game={game} className={styles.gameCard}>
    <TilePicture category={game.category} url={url} className={styles.picture} />
    <span className={styles.label}>
      <span className={styles.name}>{game.name}</span>
    </span>
  </GameButton>
);

/**
 * `??` only falls back to `image` if `roundLogo` is null or undefined.
 */
export const LargeGameCard = ({ game, url }: TileProps & { url: string | undefined }) => (
  <GameButton game={game} className={styles.largeCard}>
    <TilePicture category={game.category} url={url} />
    <span className={styles.shade}>
      <ProviderLogo url={imageUrl("roundLogos", game.roundLogo ?? game.image)} />
      <span className={styles.name}>{game.name}</span>
    </span>
  </GameButton>
);

/**
 * Without a brand name, the name is taken from the logo's file name, up to its first dot:
 * "logos/pp.v2.png" gives "PP". Without a logo either, the result is undefined and the caption
 * stays empty.
 */
const providerName = ({ brandName, roundLogo }: HomeGame) =>
  brandName ?? roundLogo?.split("/").at(-1)?.split(".")[0]?.toUpperCase();

/** A game provider with one of its games. */
export const ProviderTile = ({ game }: TileProps) => (
  <GameButton game={game} className={styles.provider}>
    <span className={styles.brand}>
      <ProviderLogo url={imageUrl("roundLogos", game.roundLogo)} size={35} />
      <span className={styles.name}>{providerName(game)}</span>
    </span>
    <TilePicture category={game.category} url={gamePictureUrl(game)} className={styles.picture} />
    <span className={styles.name}>{game.name}</span>
  </GameButton>
);

export const TabTile = ({ game, icon }: TileProps & { icon: boolean }) => {
  // `icon` only sets which field comes first; the other one fills in if that is missing. With
  // `icon` true, no `game.icon` and the image "reels", the tile shows "reels" from the `games`
  // folder. Both fields go through `iconUrl`, so absolute URLs work in either.
  const [first, second] = icon ? [game.icon, game.image] : [game.image, game.icon];
  return (
    <GameButton game={game} className={styles.tab}>
      <TilePicture category={game.category} url={iconUrl("games", first ?? second)} />
      <span className={styles.label}>
        <span className={styles.name}>{game.name}</span>
      </span>
    </GameButton>
  );
};
