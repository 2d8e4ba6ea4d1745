import { type GameRecord, readGame, readLobbyGame } from "~/core/records/game";
import type { GameLaunchEvent } from "~/core/records/providerSettings";
import { date } from "~/core/records/read";
import { findGame, type GameCategory } from "./gameCatalogue";

/** The game of a running event, with the data of its provider. Events only exist for the currency IDR. */
export const findEventGame = (
  event: GameLaunchEvent | undefined,
  currency: string,
  catalogue: GameCategory[],
): GameRecord | undefined => {
  const end = date(event?.endDate);
  if (!event?.game || !event.category || !end || end.getTime() <= Date.now() || currency !== "IDR")
    return undefined;
  const provider =
    findGame(catalogue, "slots", event.category) ?? readGame({ brand_slug: event.category }, "slots");
  return readLobbyGame(event.game, provider, true);
};
