import { useQuery } from "@tanstack/react-query";
import { requestGetParsed } from "~/core/api/client";
import { RequestError } from "~/core/api/errors";
import { joinPath } from "~/core/api/paths";
import { readResponseMessage } from "~/core/records/apiResult";
import { type GameRecord, readLobbyGame } from "~/core/records/game";
import { integer, list, listOf, object, text, texts } from "~/core/records/read";
import { normaliseForSearch } from "~/core/search";
import { useLoginState } from "~/core/session";
import type { LobbyChoice } from "~/games/gamePages";
import type { Lobby } from "~/games/resolveGameTap";

/** A game with its normalised name and types. They are normalised only once, so that the search stays fast. */
export type LobbyGame = { game: GameRecord; name: string; types: string[] };

export type LobbyList = { games: LobbyGame[]; filterTypes: string[] };

const maintenanceMessages = ["Undefined variable: slots_data", "Ug396 no response"];

/** Reads the games of one provider. Throws if the response contains a message, even if it also contains games. */
export const readLobbyList = (status: number, body: unknown, provider: GameRecord): LobbyList => {
  const response = object(body);
  const page = object(object(response?.data)?.data);
  const message = text(response?.message);
  if (message && maintenanceMessages.includes(message))
    throw new RequestError("This game is under maintenance", status);
  if (message || status !== 200 || !page) throw new RequestError(readResponseMessage(body), status);
  const hasDemo = integer(page.HasDemo) === 1;
  return {
    games: listOf(page.Slots, (raw) => {
      const game = readLobbyGame(raw, provider, hasDemo);
      return { game, name: normaliseForSearch(game.name), types: game.filterTypes.map(normaliseForSearch) };
    }),
    filterTypes: [...new Set(texts(page.GameFilterTypes))],
  };
};

/**
 * Whether the player may open the game providers. The back office denies this with a list of IDs that doesn't contain
 * 0. An empty list or a failed request denies nothing.
 */
export const mayOpenProviders = (status: number, body: unknown) => {
  const ids = status === 200 ? list(object(body)?.data).map(integer) : [];
  return ids.length === 0 || ids.includes(0);
};

const fetchLobbyList = async (lobby: Lobby, provider: GameRecord, checkAccess: boolean) => {
  if (checkAccess) {
    const { status, body } = await requestGetParsed("getPGIDs");
    if (!mayOpenProviders(status, body)) throw new RequestError("pgidError");
  }
  const { status, body } = await requestGetParsed(joinPath(lobby, provider.brandSlug ?? ""));
  return readLobbyList(status, body, provider);
};

/** Loads the provider's games. Each choice of a provider has a new `id`, so the games are requested again. */
export const useLobbyList = (lobby: Lobby, provider: GameRecord, choice: LobbyChoice | undefined) => {
  const session = useLoginState((s) => s.sessionNumber);
  return useQuery({
    queryKey: ["lobby", lobby, provider.brandSlug, choice?.id, session],
    queryFn: () => fetchLobbyList(lobby, provider, !!choice?.onStrip),
    staleTime: Number.POSITIVE_INFINITY,
    structuralSharing: false,
  });
};
