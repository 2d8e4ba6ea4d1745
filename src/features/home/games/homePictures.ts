import { resolveAbsoluteUrl } from "~/controls/pictureAddress";
import { staticBase } from "~/core/staticFiles";
import type { HomeGame } from "../homeView";

const folders = {
  games: "/games/i/220x220/",
  casino: "/vosketGameImage/casino/",
  roundLogos: "/assets/imgs/game_providers_round_logo/",
  smallLogos: "/assets/imgs/game_providers_logos_sm/",
  wideLogos: "/assets/imgs/game_providers_logos/",
};

export const pictureIn = (folder: keyof typeof folders, file: string | undefined) =>
  resolveAbsoluteUrl(staticBase() + folders[folder], file);

/** Unlike other pictures, an icon that names its server is complete as it stands. */
export const iconIn = (folder: keyof typeof folders, icon: string | undefined) =>
  icon && /^https?:\/\//.test(icon) ? icon : pictureIn(folder, icon);

/** The picture of a game. Back offices fill in one of two: the other stands in for the one that is missing. */
export const gamePicture = ({ image, icon }: HomeGame) => pictureIn("games", image) ?? iconIn("casino", icon);
export const casinoPicture = ({ image, icon }: HomeGame) =>
  iconIn("casino", icon) ?? pictureIn("games", image);
