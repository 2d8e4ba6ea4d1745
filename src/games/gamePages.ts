import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { isPageKey } from "~/core/pages";
import type { GameRecord } from "~/core/records/game";
import { createPlayerStore } from "~/core/session";
import { categoryPageKey } from "./gameCategories";
import type { Lobby } from "./routeGameEntry";

/** What a category page lists while `gameListType` is "subList". */
export const useSubGames = createPlayerStore<{ games: GameRecord[] }>({ games: [] });

/** Shows sub-games on the page of their category, in place of its own list; "back" takes them away. */
export const showSubGames = (category: string, games: GameRecord[]) => {
  const key = categoryPageKey(category);
  if (isPageKey(key)) goToPageKey(key);
  useSubGames.setState({ games });
  useNavigationState.setState({ gameListType: "subList" });
};

/** The provider whose games a lobby shows, by its slug. */
export type LobbyChoice = {
  provider: string;
  /** Chosen within the lobby: the back office is asked first whether the player may see its games. */
  onStrip: boolean;
  /** New with each choice: so the list is asked for anew, and begins unfiltered. */
  number: number;
};

export const useLobbyChoices = createPlayerStore<Partial<Record<Lobby, LobbyChoice>>>({});

let choices = 0;

/** Without a provider the lobby shows the one that it showed last, or its first. */
export const openLobby = (lobby: Lobby, provider: string | undefined, { onStrip = false } = {}) => {
  if (provider) useLobbyChoices.setState({ [lobby]: { provider, onStrip, number: ++choices } });
  if (!onStrip) goToPageKey(lobby === "slots" ? "SlotsProvider" : "FishProvider");
};
