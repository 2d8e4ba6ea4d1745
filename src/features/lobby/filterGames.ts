import { normaliseForSearch } from "~/core/search";
import type { LobbyGame } from "./lobbyList";

/** Filters that every lobby has. Providers may add their own game types. */
export const lobbyTabs = ["new", "top", "all"] as const;

const noFilter = ["", "all", "All", "ALL"];

/** Returns the games that match the filter and have the search text in their names. */
export const filterGames = (games: LobbyGame[], filter: string, search: string): LobbyGame[] => {
  const type = normaliseForSearch(filter);
  const searchText = normaliseForSearch(search);
  const matchesType = ({ types }: LobbyGame) =>
    types.includes(type) || (type === "popular" && types.includes("top"));
  const filtered = noFilter.includes(filter) ? games : games.filter(matchesType);
  return searchText ? filtered.filter(({ name }) => name.includes(searchText)) : filtered;
};
