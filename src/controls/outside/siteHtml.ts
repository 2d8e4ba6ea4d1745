import { settings, wholeAddress } from "~/core/settings";
import { siteConfig } from "~/core/siteState";
import { siteSheetName } from "~/theme/loader";

/** The stylesheet that the site keeps for its own HTML, in the theme on show. Never over an open line. */
export const siteSheetAddress = (): string | undefined => {
  const folder = wholeAddress(siteConfig()?.cssBaseUrl) ?? settings.cssUrl;
  const address = folder && new URL(siteSheetName(), folder);
  if (!address) return undefined;
  if (address.protocol === "http:" && address.origin !== location.origin) address.protocol = "https:";
  return address.href;
};

/** "www.site.com", "wa.me/62812": a server without its "https://". In "rules/file.html" there is none. */
export const beginsWithServer = (address: string): boolean =>
  /^(www\.|[a-z\d-]+(\.[a-z\d-]+)*\.[a-z]{2,}(:\d+)?\/)/i.test(address);

/** Where a link or picture leads that names no server; installable files are written without their ending. */
export const siteFile = (address: string): string =>
  (wholeAddress(beginsWithServer(address) ? `https://${address}` : address) ?? address).replace(
    "/apkfile",
    ".apk",
  );
