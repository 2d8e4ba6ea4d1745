import { useDeferredValue, useLayoutEffect, useMemo, useRef, useState } from "react";
import { MdFilterList, MdSearch } from "react-icons/md";
import { Virtualizer } from "virtua";
import { useGameTap } from "~/controls/games/useGameTap";
import type { Lobby } from "~/core/routeGameEntry";
import { t } from "~/core/texts/texts";
import { LobbyFilterDialog } from "./LobbyFilterDialog";
import styles from "./LobbyGames.module.css";
import { LobbyGameTile } from "./LobbyGameTile";
import { LobbySearchDialog } from "./LobbySearchDialog";
import { filterGames, lobbyTabs } from "./lobbyFilter";
import type { LobbyGame, LobbyList } from "./lobbyList";

const tabTexts = { new: "newSlots", top: "topSlots", all: "allSlots" } as const;
const columns = 3;
/** A tile and the gap below it. */
const rowHeight = 195;

const inRows = (games: LobbyGame[]) =>
  Array.from({ length: Math.ceil(games.length / columns) }, (_, row) =>
    games.slice(row * columns, (row + 1) * columns),
  );

/** The games of one provider: all, or those that the player looks for. */
export function LobbyGames({ lobby, list }: { lobby: Lobby; list: LobbyList }) {
  const [filter, setFilter] = useState("all");
  const [search, setSearch] = useState("");
  const [open, setOpen] = useState<"search" | "filter">();
  // The letter comes first, the list follows.
  const followed = useDeferredValue(search);
  const rows = useMemo(() => inRows(filterGames(list.games, filter, followed)), [list, filter, followed]);
  const tap = useGameTap("list");

  const choose = (kind: string) => {
    setFilter(kind);
    setSearch("");
  };
  const ownFilter = lobbyTabs.some((tab) => tab === filter) ? undefined : filter;
  const searched = search.trim();

  return (
    <>
      <div className={styles.bar}>
        <div className={styles.tabs}>
          {lobbyTabs.map((tab) => (
            <button key={tab} type="button" aria-pressed={tab === filter} onClick={() => choose(tab)}>
              {t(tabTexts[tab])}
            </button>
          ))}
        </div>
        <button
          type="button"
          className={`${styles.icon} ${searched ? styles.active : ""}`}
          aria-label={searched ? `${t("Search")}: ${searched}` : t("Search")}
          onClick={() => setOpen("search")}
        >
          <MdSearch aria-hidden="true" />
        </button>
        <button
          type="button"
          className={`${styles.icon} ${ownFilter ? styles.active : ""}`}
          aria-label={ownFilter ? `${t("selectFilter")}: ${ownFilter}` : t("selectFilter")}
          onClick={() => setOpen("filter")}
        >
          <MdFilterList aria-hidden="true" />
        </button>
      </div>
      <Rows rows={rows}>
        {(row) => (
          <div className={styles.row}>
            {row.map(({ game }) => (
              <LobbyGameTile key={`${game.id} ${game.name}`} lobby={lobby} game={game} onTap={tap} />
            ))}
          </div>
        )}
      </Rows>
      <LobbySearchDialog
        open={open === "search"}
        text={search}
        onChange={setSearch}
        onClose={() => setOpen(undefined)}
      />
      <LobbyFilterDialog
        open={open === "filter"}
        types={list.filterTypes}
        chosen={ownFilter}
        onApply={choose}
        onClose={() => setOpen(undefined)}
      />
    </>
  );
}

type RowsProps = { rows: LobbyGame[][]; children: (row: LobbyGame[]) => React.ReactElement };

/** Only the rows in sight exist. They scroll with the page. */
function Rows({ rows, children }: RowsProps) {
  const list = useRef<HTMLDivElement>(null);
  const page = useRef<HTMLElement>(null);
  const [above, setAbove] = useState(0);

  useLayoutEffect(() => {
    page.current = list.current?.closest("main") ?? null;
    setAbove(list.current?.offsetTop ?? 0);
  }, []);

  // Another list begins at its beginning.
  const shown = useRef(rows);
  useLayoutEffect(() => {
    if (shown.current === rows) return;
    shown.current = rows;
    if (page.current && page.current.scrollTop > above) page.current.scrollTop = above;
  }, [rows, above]);

  return (
    <div ref={list} className={styles.games}>
      {rows.length === 0 && <p className={styles.empty}>{t("noGames")}</p>}
      <Virtualizer data={rows} scrollRef={page} startMargin={above} itemSize={rowHeight}>
        {children}
      </Virtualizer>
    </div>
  );
}
