import { type ReactElement, useEffect, useLayoutEffect, useRef, useState } from "react";
import { useGameTap } from "~/controls/games/useGameTap";
import type { GameRecord } from "~/core/records/game";
import type { Lobby } from "~/core/routeGameEntry";
import { LobbyGameTile } from "./LobbyGameTile";
import styles from "./LobbyGrid.module.css";
import type { LobbyGame } from "./lobbyList";

const columns = 3;
/** A tile and the gap below it. */
const rowHeight = 195;
/** Rows kept above and below the screen. */
const beyond = 2;
const rowsAtOnce = Math.ceil(Math.max(screen.width, screen.height) / rowHeight) + 2 * beyond;

/** Thousands of games, three a row. */
export function LobbyGrid({ lobby, games }: { lobby: Lobby; games: LobbyGame[] }) {
  const tap = useGameTap("list");
  const rows = Array.from({ length: Math.ceil(games.length / columns) }, (_, place) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a row that has left the screen serves for the one that comes in
    <Row key={place % rowsAtOnce} place={place} lobby={lobby} games={games} onTap={tap} />
  ));
  return <RowsInSight list={games}>{rows}</RowsInSight>;
}

type RowsProps = { list: unknown; children: ReactElement[] };

/**
 * Only these exist. All are equally high, so none has to be measured, and those that stay aren't rendered again:
 * a slow phone keeps up with a list that flies. They scroll with the page.
 */
function RowsInSight({ list, children }: RowsProps) {
  const box = useRef<HTMLDivElement>(null);
  const [first, setFirst] = useState(0);
  const shown = useRef(list);

  useLayoutEffect(() => {
    const page = box.current?.closest("main");
    if (!box.current || !page) return;
    const above = box.current.offsetTop;
    // Another list begins at its beginning, a little lower for the search field that lies over the page.
    if (shown.current !== list && page.scrollTop > above) page.scrollTop = above - 20;
    shown.current = list;
    const look = () => setFirst(Math.max(0, Math.floor((page.scrollTop - above) / rowHeight) - beyond));
    look();
    page.addEventListener("scroll", look, { passive: true });
    return () => page.removeEventListener("scroll", look);
  }, [list]);

  return (
    <div ref={box} className={styles.games} style={{ height: children.length * rowHeight }}>
      {children.slice(first, first + rowsAtOnce)}
    </div>
  );
}

type RowProps = { place: number; lobby: Lobby; games: LobbyGame[]; onTap: (game: GameRecord) => void };

/** Asks for pictures only once it stays: rows that fly past would hold up the scrolling with them. */
function Row({ place, lobby, games, onTap }: RowProps) {
  const [restingPlace, setRestingPlace] = useState<number>();
  useEffect(() => {
    const timer = setTimeout(() => setRestingPlace(place), 100);
    return () => clearTimeout(timer);
  }, [place]);
  return (
    <div className={styles.row} style={{ top: place * rowHeight }}>
      {games.slice(place * columns, (place + 1) * columns).map(({ game }, column) => (
        <LobbyGameTile
          // biome-ignore lint/suspicious/noArrayIndexKey: a tile is a place, through which the games move
          key={column}
          lobby={lobby}
          game={game}
          pictures={restingPlace === place}
          onTap={onTap}
        />
      ))}
    </div>
  );
}
