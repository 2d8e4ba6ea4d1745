import { resolveImageUrl } from "~/controls/normalizeImageUrl";
import { staticBase } from "~/core/staticFiles";
import type { HomeGame } from "../homeView";

const folders = {
  games: "/games/i/220x220/",
  casino: "/vosketGameImage/casino/",
  roundLogos: "/assets/imgs/game_providers_round_logo/",
  smallLogos: "/assets/imgs/game_providers_logos_sm/",
  wideLogos: "/assets/imgs/game_providers_logos/",
};

export const imageUrl = (folder: keyof typeof folders, file: string | undefined) =>
  resolveImageUrl(staticBase() + folders[folder], file);

/** Absolute URLs of icons stay unchanged, because `imageUrl` would add a file extension to those without one. */
export const iconUrl = (folder: keyof typeof folders, icon: string | undefined) =>
  icon && /^https?:\/\//.test(icon) ? icon : imageUrl(folder, icon);

/** URL of a game's image. Some back offices only fill in one of the two fields, so the other field is the fallback. */
export const gamePictureUrl = ({ image, icon }: HomeGame) =>
  imageUrl("games", image) ?? iconUrl("casino", icon);
export const casinoPictureUrl = ({ image, icon }: HomeGame) =>
  iconUrl("casino", icon) ?? imageUrl("games", image);
