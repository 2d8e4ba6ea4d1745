import { type FocusEvent, type ReactElement, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import type { GameRecord } from "~/core/records/game";
import type { Lobby } from "~/games/resolveGameTap";
import { useGameTap } from "~/games/useGameTap";
import { LobbyGameTile } from "./LobbyGameTile";
import styles from "./LobbyGrid.module.css";
import type { LobbyGame } from "./lobbyList";
import { columns, PlaceholderRows, rowHeight, updatePlaceholderRows } from "./PlaceholderRows";

/** Number of rows that are mounted above and below the screen. */
const overscanRows = 2;
const mountedRowCount = Math.ceil(Math.max(screen.width, screen.height) / rowHeight) + 2 * overscanRows;

/** Grid for thousands of games, with three per row. */
export function LobbyGrid({ lobby, games }: { lobby: Lobby; games: LobbyGame[] }) {
  const tap = useGameTap("list");
  const rows = Array.from({ length: Math.ceil(games.length / columns) }, (_, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a row that leaves the screen is reused for the one that appears
    <Row key={index % mountedRowCount} index={index} lobby={lobby} games={games} onTap={tap} />
  ));
  return <VirtualRows games={games}>{rows}</VirtualRows>;
}

type RowsProps = { games: LobbyGame[]; children: ReactElement[] };

/**
 * Only mounts the rows near the screen. All rows have the same height, so no row has to be measured. While the player
 * scrolls fast, placeholders are shown, because a slow phone can't render the rows in time. The rows are mounted when
 * the list has stopped for a moment.
 */
function VirtualRows({ games, children }: RowsProps) {
  const box = useRef<HTMLDivElement>(null);
  const placeholders = useRef<HTMLDivElement>(null);
  const shownGames = useRef(games);
  const firstVisibleRow = useRef(0);
  const [firstMountedRow, setFirstMountedRow] = useState(0);
  const updatePlaceholders = useEffectEvent(
    () =>
      placeholders.current &&
      updatePlaceholderRows(placeholders.current, games, firstVisibleRow.current, firstMountedRow),
  );

  useLayoutEffect(() => {
    const page = box.current?.closest("main");
    if (!box.current || !page) return;
    const above = box.current.offsetTop;
    // Scrolls up to the top of a new list, and leaves 20 pixels above it, because the search field covers the top of
    // the page.
    if (shownGames.current !== games && page.scrollTop > above) page.scrollTop = above - 20;
    shownGames.current = games;

    const findFirstVisibleRow = () =>
      Math.max(0, Math.floor((page.scrollTop - above) / rowHeight) - overscanRows);
    firstVisibleRow.current = findFirstVisibleRow();
    setFirstMountedRow(firstVisibleRow.current);
    let timer: ReturnType<typeof setTimeout>;
    const onScroll = () => {
      const first = findFirstVisibleRow();
      if (first === firstVisibleRow.current) return;
      firstVisibleRow.current = first;
      updatePlaceholders();
      clearTimeout(timer);
      timer = setTimeout(() => setFirstMountedRow(first), 100);
    };
    page.addEventListener("scroll", onScroll, { passive: true });
    return () => {
      page.removeEventListener("scroll", onScroll);
      clearTimeout(timer);
    };
  }, [games]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: mounted rows no longer need their placeholders
  useLayoutEffect(() => {
    updatePlaceholders();
  }, [firstMountedRow]);

  /**
   * If the Tab key is held down, the focus moves faster than the page scrolls. So the rows around the focused game are
   * mounted immediately.
   */
  const mountRowsAround = ({ target }: FocusEvent) => {
    const row = (target.parentElement?.offsetTop ?? 0) / rowHeight;
    if (row < firstMountedRow + overscanRows || row >= firstMountedRow + mountedRowCount - overscanRows)
      setFirstMountedRow(Math.max(0, row - Math.floor(mountedRowCount / 2)));
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only observes the focus of the games
    <div
      ref={box}
      className={styles.games}
      style={{ height: children.length * rowHeight }}
      onFocus={mountRowsAround}
    >
      <PlaceholderRows ref={placeholders} count={mountedRowCount} />
      {children.slice(firstMountedRow, firstMountedRow + mountedRowCount)}
    </div>
  );
}

type RowProps = { index: number; lobby: Lobby; games: LobbyGame[]; onTap: (game: GameRecord) => void };

function Row({ index, lobby, games, onTap }: RowProps) {
  return (
    <div className={styles.row} style={{ top: index * rowHeight }}>
      {games.slice(index * columns, (index + 1) * columns).map(({ game }, column) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a tile is reused for other games while the player scrolls
        <LobbyGameTile key={column} lobby={lobby} game={game} onTap={onTap} />
      ))}
    </div>
  );
}
