import type { ReactNode } from "react";
import { SmallLoadingIndicator } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import type { GameRecord } from "~/core/records/game";
import { t } from "~/core/texts/texts";
import { CategoryIcon } from "./CategoryIcon";
import styles from "./GameImageTile.module.css";
import { gameImageUrl } from "./gamePictures";

type Props = {
  game: GameRecord;
  onTap: (game: GameRecord) => void;
  /** Fills the height of its container, for a featured game. */
  large?: boolean;
  children?: ReactNode;
};

/** Image of a game, as wide as its container. Its height is reserved before the image has loaded. */
export function GameImageTile({ game, onTap, large = false, children }: Props) {
  const name = game.name || game.code;
  const placeholder = (
    <span className={styles.placeholder}>
      <CategoryIcon slug={game.listedUnder} />
      {!children && <span className={styles.name}>{name}</span>}
    </span>
  );
  return (
    <button
      type="button"
      className={`${styles.tile} ${large ? styles.large : ""}`}
      aria-label={name}
      onClick={() => onTap(game)}
    >
      <NetworkPicture
        className={styles.picture}
        url={gameImageUrl(game)}
        alt=""
        fit="cover"
        placeholder={game.image ? <SmallLoadingIndicator /> : placeholder}
        fallback={placeholder}
      />
      {game.live && <span className={styles.live}>{t("Live")}</span>}
      {children}
    </button>
  );
}
