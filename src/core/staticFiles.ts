import { readPreference } from "~/platform/preferences";
import { settings } from "./settings";
import { commonViewData } from "./siteState";

/**
 * Returns the URL of the site's file server. Until it is known, this is the URL from the last start or else from the
 * build.
 */
export const staticBase = () =>
  (commonViewData()?.baseFileUrl ?? readPreference("prefsBaseFileUrl") ?? settings.staticUrl).replace(
    /\/+$/,
    "",
  );

/** Some file names are URL-encoded. Others contain a plain "%", as in "50% off.png", so decoding them fails. */
const decodeName = (name: string) => {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
};

/**
 * Returns the URL of a file that the back office names. Don't store the URL, because the file server may change after
 * the start.
 */
export const staticFile = (folder: string, name: string) => {
  const [path = "", version] = name.split("?", 2);
  const parts = path.split("/").map(decodeName);
  const safe = parts.filter((part) => part && part !== "." && part !== "..").map(encodeURIComponent);
  return `${staticBase()}${folder}${safe.join("/")}${version ? `?${version}` : ""}`;
};

const logos: Record<string, string> = {
  tarvel: "/images/LOGO_TARVEL_GAMING.png?v=4",
  bramo: "/ImageFile/622c5a83c77c0_image_2021_08_27T07_54_14_613Z.png",
  quendo: "/ImageFile/622c5a83c77c0_image_2021_08_27T07_54_14_613Z.png",
  pelvar: "/images/PELVAR_logo.png?v=0.1",
  ludren: "/images/LUDREN-GAMING-logo.png?v=2",
  mastiv: "/images/mav-logo.png",
  wenbar: "/images/mav-logo.png",
  fennic: "/images/FG-FENNIC-GAMING-logo3.png?v=1",
  druma: "/images/druma-logo-white.png",
  zepran: "/images/druma-logo-white.png",
  colvey: "/images/colvey-logo.png?v=1",
  yurel: "/images/logo-yurel.png?v=0.1",
  tobrin: "/images/tobrin_logo310x80_2.png",
  harpel: "/ImageFile/6332c7f71341e_New%20Project%20(1)%20(1).png",
  garvo: "/ImageFile/62e0dca8c10f9_tolvash-logo.png",
  corvun: "/ImageFile/6479ed5c5f9f3_647174289d0e0_logo%20corvun.webp",
  belmot: "/ImageFile/6513a60c41bed_BMT---FULL-COLOR-2-310X80.png",
};

export const templateLogo = (template: string) => {
  const path = logos[template];
  return path && staticBase() + path;
};
