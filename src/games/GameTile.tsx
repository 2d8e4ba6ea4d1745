import type { ReactNode } from "react";
import { SmallLoadingIndicator } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { resolveImageUrl } from "~/controls/normalizeImageUrl";
import { staticBase } from "~/core/staticFiles";
import styles from "./GameTile.module.css";

type Props = {
  name: string;
  /** URL or file name, as in the game's record. */
  image: string | undefined;
  /** Shown if the game has no image, or if the image can't be loaded. */
  placeholder?: ReactNode;
};

/** The element around the tile handles taps. */
export function GameTile({ name, image, placeholder }: Props) {
  return (
    <span className={styles.tile}>
      <NetworkPicture
        className={styles.picture}
        url={resolveImageUrl(`${staticBase()}/games/i/220x220/`, image)}
        alt=""
        fit="cover"
        placeholder={image ? <SmallLoadingIndicator /> : placeholder}
        fallback={placeholder}
      />
      <span className={styles.name}>{name}</span>
    </span>
  );
}
