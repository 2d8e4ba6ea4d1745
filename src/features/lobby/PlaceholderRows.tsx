import type { Ref } from "react";
import { NetworkPicture } from "~/controls/NetworkPicture";
import tile from "./LobbyGameTile.module.css";
import styles from "./LobbyGrid.module.css";
import type { LobbyGame } from "./lobbyList";

export const columns = 3;
/** A tile and the gap below it. */
export const rowHeight = 195;

/** Rows to stand in for those that fly past. Empty here: `drawPlaceholderRows` fills them, as React would be too slow. */
export function PlaceholderRows({ ref, count }: { ref: Ref<HTMLDivElement>; count: number }) {
  return (
    <div ref={ref} aria-hidden="true">
      {Array.from({ length: count }, (_, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike
        <div key={row} className={styles.row} hidden>
          {Array.from({ length: columns }, (_, column) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: these too
            <span key={column} className={tile.tile}>
              <NetworkPicture className={tile.picture} address={undefined} alt="" />
              <span className={tile.name} />
            </span>
          ))}
        </div>
      ))}
    </div>
  );
}

/** Names the rows in sight, from `first` on. Rows that are built, as many from `built` on, need no stand-in. */
export const drawPlaceholderRows = (layer: HTMLElement, games: LobbyGame[], first: number, built: number) => {
  const rows = layer.children as HTMLCollectionOf<HTMLElement>;
  for (let place = first; place < first + rows.length; place++) {
    const row = rows[place % rows.length];
    if (!row) continue;
    row.hidden = place >= built && place < built + rows.length;
    if (row.hidden) continue;
    row.style.top = `${place * rowHeight}px`;
    for (const [column, tile] of ([...row.children] as HTMLElement[]).entries()) {
      const name = tile.lastElementChild as HTMLElement;
      const game = games[place * columns + column]?.game;
      tile.style.visibility = game ? "" : "hidden";
      if (name.textContent !== (game?.name ?? "")) name.textContent = game?.name ?? "";
    }
  }
};
