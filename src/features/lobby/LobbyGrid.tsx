import { type FocusEvent, type ReactElement, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import type { GameRecord } from "~/core/records/game";
import type { Lobby } from "~/games/routeGameEntry";
import { useGameTap } from "~/games/useGameTap";
import { LobbyGameTile } from "./LobbyGameTile";
import styles from "./LobbyGrid.module.css";
import type { LobbyGame } from "./lobbyList";
import { columns, drawPlaceholderRows, PlaceholderRows, rowHeight } from "./PlaceholderRows";

/** Rows kept above and below the screen. */
const overscanRows = 2;
const rowsAtOnce = Math.ceil(Math.max(screen.width, screen.height) / rowHeight) + 2 * overscanRows;

/** Thousands of games, three a row. */
export function LobbyGrid({ lobby, games }: { lobby: Lobby; games: LobbyGame[] }) {
  const tap = useGameTap("list");
  const rows = Array.from({ length: Math.ceil(games.length / columns) }, (_, place) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a row that has left the screen serves for the one that comes in
    <Row key={place % rowsAtOnce} place={place} lobby={lobby} games={games} onTap={tap} />
  ));
  return <RowsInSight games={games}>{rows}</RowsInSight>;
}

type RowsProps = { games: LobbyGame[]; children: ReactElement[] };

/**
 * Builds only the rows near the screen. All are equally high, so none has to be measured. While the list flies past,
 * passing rows stand in for them, so that a slow phone keeps up; the real ones are built once the list rests for a
 * moment.
 */
function RowsInSight({ games, children }: RowsProps) {
  const box = useRef<HTMLDivElement>(null);
  const passing = useRef<HTMLDivElement>(null);
  const shown = useRef(games);
  const inSight = useRef(0);
  const [built, setBuilt] = useState(0);
  const drawPassing = useEffectEvent(
    () => passing.current && drawPlaceholderRows(passing.current, games, inSight.current, built),
  );

  useLayoutEffect(() => {
    const page = box.current?.closest("main");
    if (!box.current || !page) return;
    const above = box.current.offsetTop;
    // Another list begins at its top, a little lower for the search field that lies over the page.
    if (shown.current !== games && page.scrollTop > above) page.scrollTop = above - 20;
    shown.current = games;

    const firstInSight = () => Math.max(0, Math.floor((page.scrollTop - above) / rowHeight) - overscanRows);
    inSight.current = firstInSight();
    setBuilt(inSight.current);
    let timer: ReturnType<typeof setTimeout>;
    const look = () => {
      const first = firstInSight();
      if (first === inSight.current) return;
      inSight.current = first;
      drawPassing();
      clearTimeout(timer);
      timer = setTimeout(() => setBuilt(first), 100);
    };
    page.addEventListener("scroll", look, { passive: true });
    return () => {
      page.removeEventListener("scroll", look);
      clearTimeout(timer);
    };
  }, [games]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: what has been built needs no stand-in any more
  useLayoutEffect(() => {
    drawPassing();
  }, [built]);

  /** A Tab key held down is faster than the page: rows around the focus are built at once, before games run out. */
  const buildAround = ({ target }: FocusEvent) => {
    const place = (target.parentElement?.offsetTop ?? 0) / rowHeight;
    if (place < built + overscanRows || place >= built + rowsAtOnce - overscanRows)
      setBuilt(Math.max(0, place - Math.floor(rowsAtOnce / 2)));
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only follows the focus of its games
    <div
      ref={box}
      className={styles.games}
      style={{ height: children.length * rowHeight }}
      onFocus={buildAround}
    >
      <PlaceholderRows ref={passing} count={rowsAtOnce} />
      {children.slice(built, built + rowsAtOnce)}
    </div>
  );
}

type RowProps = { place: number; lobby: Lobby; games: LobbyGame[]; onTap: (game: GameRecord) => void };

function Row({ place, lobby, games, onTap }: RowProps) {
  return (
    <div className={styles.row} style={{ top: place * rowHeight }}>
      {games.slice(place * columns, (place + 1) * columns).map(({ game }, column) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a tile is a place, through which the games move
        <LobbyGameTile key={column} lobby={lobby} game={game} onTap={onTap} />
      ))}
    </div>
  );
}
