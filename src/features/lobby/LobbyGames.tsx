/*
 * Holds the filter and the search text for one list of games and derives the visible games from
 * them. The bar changes both values, and the grid gets the result.
 */
import { useMemo, useState } from "react";
import { t } from "~/core/texts/texts";
import type { Lobby } from "~/games/resolveGameTap";
import { filterGames } from "./filterGames";
import styles from "./GameLobbyScreen.module.css";
import { LobbyBar } from "./LobbyBar";
import { LobbyGrid } from "./LobbyGrid";
import type { LobbyList } from "./lobbyList";

type Props = { lobby: Lobby; provider: string; list: LobbyList };

/** The games of one provider, with search and filters. */
export function LobbyGames({ lobby, provider, list }: Props) {
  const [filter, setFilter] = useState("all");
  const [search, setSearch] = useState("");
  // The memo also keeps the array's identity. `LobbyGrid` treats a new array as a new list and
  // scrolls back to its top, so filtering on each render could move the page although nothing has
  // changed.
  const games = useMemo(() => filterGames(list.games, filter, search), [list, filter, search]);
  // Drops the search, so that a newly chosen kind starts with all its games.
  const chooseFilter = (kind: string) => {
    setFilter(kind);
    setSearch("");
  };
  return (
    <>
      <LobbyBar
        filter={filter}
        types={list.filterTypes}
        search={search}
        onFilter={chooseFilter}
        onSearch={setSearch}
      />
      {/* Always mounted, because screen readers only announce changes to an existing element. */}
      <p className={games.length === 0 ? styles.empty : "visually-hidden"} role="status">
        {games.length === 0 && [provider, t("noGames")].filter(Boolean).join(": ")}
      </p>
      <LobbyGrid lobby={lobby} games={games} />
    </>
  );
}
