import { NetworkPicture } from "~/controls/NetworkPicture";
import { resolveImageUrl } from "~/controls/normalizeImageUrl";
import { staticBase } from "~/core/staticFiles";
import styles from "./ShortcutTile.module.css";

type Props = {
  label: string;
  /** URL or file name. */
  image: string | undefined;
  large?: boolean;
  caption?: boolean;
  /** Without a handler, the tile can't be tapped. */
  onTap?: () => void;
};

/** Image of a game or game provider. With `caption`, the name is shown at the bottom. */
export function ShortcutTile({ label, image, large = false, caption = true, onTap }: Props) {
  const Tile = onTap ? "button" : "span";
  // Without a caption, the name is shown in place of an image that is missing or can't be loaded.
  const name = !caption && <span className={styles.name}>{label}</span>;
  return (
    <Tile
      {...(onTap && { type: "button", onClick: onTap, "aria-label": label })}
      className={`${styles.tile} ${large ? styles.large : ""}`}
    >
      <NetworkPicture
        className={styles.picture}
        url={resolveImageUrl(`${staticBase()}/assets/imgs/tarvel/hot_games/`, image)}
        alt={onTap ? "" : label}
        fit="cover"
        placeholder={!image && name}
        fallback={name}
      />
      {caption && <span className={styles.caption}>{label}</span>}
    </Tile>
  );
}
