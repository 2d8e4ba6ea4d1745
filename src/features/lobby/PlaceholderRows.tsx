import type { Ref } from "react";
import { NetworkPicture } from "~/controls/NetworkPicture";
import tile from "./LobbyGameTile.module.css";
import styles from "./LobbyGrid.module.css";
import type { LobbyGame } from "./lobbyList";

export const columns = 3;
/** Height of a tile and the gap below it, in pixels. */
export const rowHeight = 195;

/**
 * Rows that are shown while the player scrolls fast. `updatePlaceholderRows` fills them, because React would be too
 * slow.
 */
export function PlaceholderRows({ ref, count }: { ref: Ref<HTMLDivElement>; count: number }) {
  return (
    <div ref={ref} aria-hidden="true">
      {Array.from({ length: count }, (_, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: all rows are identical
        <div key={row} className={styles.row} hidden>
          {Array.from({ length: columns }, (_, column) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: all tiles are identical
            <span key={column} className={tile.tile}>
              <NetworkPicture className={tile.picture} url={undefined} alt="" />
              <span className={tile.name} />
            </span>
          ))}
        </div>
      ))}
    </div>
  );
}

/**
 * Moves the placeholders to the visible rows and fills in the games' names. Rows that are mounted need no placeholder.
 */
export const updatePlaceholderRows = (
  layer: HTMLElement,
  games: LobbyGame[],
  firstVisibleRow: number,
  firstMountedRow: number,
) => {
  const rows = layer.children as HTMLCollectionOf<HTMLElement>;
  for (let index = firstVisibleRow; index < firstVisibleRow + rows.length; index++) {
    const row = rows[index % rows.length];
    if (!row) continue;
    row.hidden = index >= firstMountedRow && index < firstMountedRow + rows.length;
    if (row.hidden) continue;
    row.style.top = `${index * rowHeight}px`;
    for (const [column, tile] of ([...row.children] as HTMLElement[]).entries()) {
      const name = tile.lastElementChild as HTMLElement;
      const game = games[index * columns + column]?.game;
      tile.style.visibility = game ? "" : "hidden";
      if (name.textContent !== (game?.name ?? "")) name.textContent = game?.name ?? "";
    }
  }
};
