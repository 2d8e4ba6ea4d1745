import { searchable } from "~/core/search";
import type { LobbyGame } from "./lobbyList";

/** The three kinds that every lobby offers; a provider's own come beside them. */
export const lobbyTabs = ["new", "top", "all"] as const;

const noFilter = ["", "all", "All", "ALL"];

/** The games of a kind whose names hold the searched words, in their order. */
export const filterGames = (games: LobbyGame[], filter: string, search: string): LobbyGame[] => {
  const kind = searchable(filter);
  const words = searchable(search);
  const fits = ({ kinds }: LobbyGame) =>
    kinds.includes(kind) || (kind === "popular" && kinds.includes("top"));
  const ofKind = noFilter.includes(filter) ? games : games.filter(fits);
  return words ? ofKind.filter(({ name }) => name.includes(words)) : ofKind;
};
