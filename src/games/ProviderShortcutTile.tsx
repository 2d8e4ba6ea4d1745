import { NetworkPicture } from "~/controls/NetworkPicture";
import { resolveAbsoluteUrl } from "~/controls/pictureAddress";
import { staticBase } from "~/core/staticFiles";
import styles from "./ProviderShortcutTile.module.css";

type Props = {
  label: string;
  /** Address or file name. */
  image: string | undefined;
  large?: boolean;
  caption?: boolean;
  /** Absent: there is nothing to open, the tile is a picture only. */
  onTap?: () => void;
};

/** A provider's picture, wide or narrow, with its name over the foot of it. */
export function ProviderShortcutTile({ label, image, large = false, caption = true, onTap }: Props) {
  const Tile = onTap ? "button" : "span";
  // Without a picture only its name tells a tile apart.
  const name = !caption && <span className={styles.name}>{label}</span>;
  return (
    <Tile
      {...(onTap && { type: "button", onClick: onTap, "aria-label": label })}
      className={`${styles.tile} ${large ? styles.large : ""}`}
    >
      <NetworkPicture
        className={styles.picture}
        address={resolveAbsoluteUrl(`${staticBase()}/assets/imgs/tarvel/hot_games/`, image)}
        alt={onTap ? "" : label}
        fit="cover"
        waiting={!image && name}
        failed={name}
      />
      {caption && <span className={styles.caption}>{label}</span>}
    </Tile>
  );
}
