import type { ReactNode } from "react";
import { SmallLoadingIndicator } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { resolveAbsoluteUrl } from "~/controls/pictureAddress";
import { staticBase } from "~/core/staticFiles";
import styles from "./GameTile.module.css";

type Props = {
  name: string;
  /** As the game's record has it. */
  image: string | undefined;
  /** Shown when the game has no picture. */
  mark?: ReactNode;
};

/** What a tap does is up to the element around the tile. */
export function GameTile({ name, image, mark }: Props) {
  return (
    <span className={styles.tile}>
      <NetworkPicture
        className={styles.picture}
        address={resolveAbsoluteUrl(`${staticBase()}/games/i/220x220/`, image)}
        alt=""
        fit="cover"
        waiting={image ? <SmallLoadingIndicator /> : mark}
        failed={mark}
      />
      <span className={styles.name}>{name}</span>
    </span>
  );
}
