import type { GameRecord } from "~/core/records/game";
import { staticFile } from "~/core/staticFiles";

const state = ({ comingSoon, maintenance }: GameRecord) =>
  comingSoon ? "comingsoon" : maintenance ? "maintenance" : "normal";

/** The picture of a tile. Providers change it with the state of the game. */
export const gameImageAddress = (game: GameRecord): string | undefined => {
  const image = game.image?.replaceAll("{{device}}", "mobile").replaceAll("{{type}}", state(game));
  if (!image) return undefined;
  return image.includes("http") ? image : staticFile("/GameImage/", image);
};
