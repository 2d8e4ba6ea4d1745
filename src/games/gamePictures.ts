import type { GameRecord } from "~/core/records/game";
import { staticFile } from "~/core/staticFiles";

const imageVariant = ({ comingSoon, maintenance }: GameRecord) =>
  comingSoon ? "comingsoon" : maintenance ? "maintenance" : "normal";

/** URL of a tile's image. Providers may have separate images for games under maintenance or coming soon. */
export const gameImageUrl = (game: GameRecord): string | undefined => {
  const image = game.image?.replaceAll("{{device}}", "mobile").replaceAll("{{type}}", imageVariant(game));
  if (!image) return undefined;
  return image.includes("http") ? image : staticFile("/GameImage/", image);
};
