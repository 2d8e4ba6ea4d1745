import { useQuery } from "@tanstack/react-query";
import { requestGetParsed } from "~/core/api/client";
import { RequestError } from "~/core/api/errors";
import { joinPath } from "~/core/api/paths";
import { wordsIn } from "~/core/records/answer";
import { type GameRecord, readLobbyGame } from "~/core/records/game";
import { integer, list, listOf, object, text, texts } from "~/core/records/read";
import { searchable } from "~/core/search";
import { useLoginState } from "~/core/session";
import type { LobbyChoice } from "~/games/gamePages";
import type { Lobby } from "~/games/routeGameEntry";

/** A game of a lobby. Its name and kinds are made ready for comparing once, not at every letter of a search. */
export type LobbyGame = { game: GameRecord; name: string; kinds: string[] };

export type LobbyList = { games: LobbyGame[]; filterTypes: string[] };

const maintenanceMessages = ["Undefined variable: slots_data", "Ug396 no response"];

/** The games of one provider. A reply with a message has no games, whatever else it holds. */
export const readLobbyList = (status: number, body: unknown, provider: GameRecord): LobbyList => {
  const reply = object(body);
  const page = object(object(reply?.data)?.data);
  const message = text(reply?.message);
  if (message && maintenanceMessages.includes(message))
    throw new RequestError("This game is under maintenance", status);
  if (message || status !== 200 || !page) throw new RequestError(wordsIn(body), status);
  const hasDemo = integer(page.HasDemo) === 1;
  return {
    games: listOf(page.Slots, (raw) => {
      const game = readLobbyGame(raw, provider, hasDemo);
      return { game, name: searchable(game.name), kinds: game.filterTypes.map(searchable) };
    }),
    filterTypes: [...new Set(texts(page.GameFilterTypes))],
  };
};

/** Whether the player may open the providers. The site sends ids: 0 or an empty list stands for all of them. */
export const opensProviders = (status: number, body: unknown) => {
  const marks = status === 200 ? list(object(body)?.data).map(integer) : [];
  return marks.length === 0 || marks.includes(0);
};

const askForList = async (lobby: Lobby, provider: GameRecord, checked: boolean) => {
  if (checked) {
    const { status, body } = await requestGetParsed("getPGIDs");
    if (!opensProviders(status, body)) throw new RequestError("pgidError");
  }
  const { status, body } = await requestGetParsed(joinPath(lobby, provider.brandSlug ?? ""));
  return readLobbyList(status, body, provider);
};

/** Each choice of a provider asks once. */
export const useLobbyList = (lobby: Lobby, provider: GameRecord, choice: LobbyChoice | undefined) => {
  const session = useLoginState((s) => s.sessionNumber);
  return useQuery({
    queryKey: ["lobby", lobby, provider.brandSlug, choice?.number, session],
    queryFn: () => askForList(lobby, provider, !!choice?.onStrip),
    staleTime: Number.POSITIVE_INFINITY,
    structuralSharing: false,
  });
};
