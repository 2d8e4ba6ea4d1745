import { useEffect, useLayoutEffect, useMemo, useRef, useState } from "react";
import { Virtualizer } from "virtua";
import { useGameTap } from "~/controls/games/useGameTap";
import type { GameRecord } from "~/core/records/game";
import type { Lobby } from "~/core/routeGameEntry";
import { t } from "~/core/texts/texts";
import { LobbyBar } from "./LobbyBar";
import styles from "./LobbyGames.module.css";
import { LobbyGameTile } from "./LobbyGameTile";
import { filterGames } from "./lobbyFilter";
import type { LobbyGame, LobbyList } from "./lobbyList";

/** The games of one provider: all, or those that the player looks for. */
export function LobbyGames({ lobby, list }: { lobby: Lobby; list: LobbyList }) {
  const [filter, setFilter] = useState("all");
  const [search, setSearch] = useState("");
  const games = useMemo(() => filterGames(list.games, filter, search), [list, filter, search]);
  const choose = (kind: string) => {
    setFilter(kind);
    setSearch("");
  };
  return (
    <>
      <LobbyBar
        filter={filter}
        types={list.filterTypes}
        search={search}
        onFilter={choose}
        onSearch={setSearch}
      />
      {games.length === 0 && <p className={styles.empty}>{t("noGames")}</p>}
      <Grid lobby={lobby} games={games} />
    </>
  );
}

const columns = 3;
/** A tile and the gap below it. */
const rowHeight = 195;

const inRows = (games: LobbyGame[]) =>
  Array.from({ length: Math.ceil(games.length / columns) }, (_, place) => ({
    place,
    games: games.slice(place * columns, (place + 1) * columns),
  }));

/** Only the rows in sight exist. They scroll with the page. */
function Grid({ lobby, games }: { lobby: Lobby; games: LobbyGame[] }) {
  const grid = useRef<HTMLDivElement>(null);
  const page = useRef<HTMLElement>(null);
  const [above, setAbove] = useState(0);
  const rows = useMemo(() => inRows(games), [games]);
  const tap = useGameTap("list");

  useLayoutEffect(() => {
    page.current = grid.current?.closest("main") ?? null;
    setAbove(grid.current?.offsetTop ?? 0);
  }, []);

  // Another list begins at its beginning.
  const shown = useRef(games);
  useLayoutEffect(() => {
    if (shown.current === games) return;
    shown.current = games;
    if (page.current && page.current.scrollTop > above) page.current.scrollTop = above;
  }, [games, above]);

  return (
    <div ref={grid} className={styles.games}>
      <Virtualizer scrollRef={page} startMargin={above} itemSize={rowHeight}>
        {/* Made here, not while scrolling: rows that stay in sight aren't rendered again then. */}
        {rows.map((row) => (
          <Row key={row.place} lobby={lobby} games={row.games} onTap={tap} />
        ))}
      </Virtualizer>
    </div>
  );
}

type RowProps = { lobby: Lobby; games: LobbyGame[]; onTap: (game: GameRecord) => void };

/** Asks for pictures only once it stays in sight: rows that fly past would hold up the scrolling with them. */
function Row({ lobby, games, onTap }: RowProps) {
  const [stays, setStays] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setStays(true), 100);
    return () => clearTimeout(timer);
  }, []);
  return (
    <div className={styles.row}>
      {games.map(({ game }) => (
        <LobbyGameTile
          key={`${game.id} ${game.name}`}
          lobby={lobby}
          game={game}
          pictures={stays}
          onTap={onTap}
        />
      ))}
    </div>
  );
}
