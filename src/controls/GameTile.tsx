import { staticBase } from "~/core/staticFiles";
import styles from "./GameTile.module.css";
import { SmallLoadingIndicator } from "./LoadingIndicator";
import { NetworkPicture } from "./NetworkPicture";
import { resolveAbsoluteUrl } from "./pictureAddress";

/** `image` as the game's record has it. What a tap does is up to the element around the tile. */
export function GameTile({ name, image }: { name: string; image: string | undefined }) {
  return (
    <span className={styles.tile}>
      <NetworkPicture
        className={styles.picture}
        address={resolveAbsoluteUrl(`${staticBase()}/games/i/220x220/`, image)}
        alt=""
        fit="cover"
        waiting={image && <SmallLoadingIndicator />}
      />
      <span className={styles.name}>{name}</span>
    </span>
  );
}
