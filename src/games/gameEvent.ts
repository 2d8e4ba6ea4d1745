import { type GameRecord, readGame, readLobbyGame } from "~/core/records/game";
import type { GameLaunchEvent } from "~/core/records/providerSettings";
import { date } from "~/core/records/read";
import { findGame, type GameCategory } from "./gameCatalogue";

/**
 * Returns the event's game, with the data of its provider. Returns `undefined` if the event is over or incomplete, or
 * if the site's currency isn't IDR.
 */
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
