import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { isPageKey } from "~/core/pages";
import type { GameRecord } from "~/core/records/game";
import { createPlayerStore } from "~/core/session";
import { categoryPageKey } from "./gameCategories";
import type { Lobby } from "./resolveGameTap";

/** Games that a category page shows while `gameListType` is "subList". */
export const useSubGames = createPlayerStore<{ games: GameRecord[] }>({ games: [] });

/**
 * Shows sub-games on the page of their category, instead of the category's own games. The back key returns to the
 * category's games.
 */
export const showSubGames = (category: string, games: GameRecord[]) => {
  const key = categoryPageKey(category);
  if (isPageKey(key)) goToPageKey(key);
  useSubGames.setState({ games });
  useNavigationState.setState({ gameListType: "subList" });
};

/** The provider whose games a lobby shows. `provider` is its slug. */
export type LobbyChoice = {
  provider: string;
  /**
   * The provider was chosen in the lobby's provider strip. The lobby then first checks whether the player may open the
   * providers.
   */
  onStrip: boolean;
  /** New for each choice, so that the games are requested again and the filter is reset. */
  id: number;
};

export const useLobbyChoices = createPlayerStore<Partial<Record<Lobby, LobbyChoice>>>({});

let lastChoiceId = 0;

/**
 * Opens the lobby with the provider's games. If `provider` is `undefined`, the lobby shows the last chosen provider, or
 * the first one that has games to show. `onStrip` means that the provider was chosen in the lobby's provider strip, so
 * the lobby is already open.
 */
export const openLobby = (lobby: Lobby, provider: string | undefined, { onStrip = false } = {}) => {
  if (provider) useLobbyChoices.setState({ [lobby]: { provider, onStrip, id: ++lastChoiceId } });
  if (!onStrip) goToPageKey(lobby === "slots" ? "SlotsProvider" : "FishProvider");
};
