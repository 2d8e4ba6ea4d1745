import { absoluteUrl, settings } from "~/core/settings";
import { siteAddress, siteConfig } from "~/core/siteState";
import { siteSheetName } from "~/theme/loader";

/** The stylesheet that the site keeps for its own HTML, in the theme on show. Never over plain http. */
export const siteSheetAddress = (): string | undefined => {
  const folder = absoluteUrl(siteConfig()?.cssBaseUrl) ?? settings.cssUrl;
  const address = folder && new URL(siteSheetName(), folder);
  if (!address) return undefined;
  if (address.protocol === "http:" && address.origin !== location.origin) address.protocol = "https:";
  return address.href;
};

/** Endings of files: "rules.html" could be the name of a server otherwise. */
const endings =
  "apk|aspx?|avif|bmp|css|csv|docx?|gif|heic|html?|ico|jpe?g|js|json|jsp|mov|pdf|php|png|pptx?|svg|txt|webm|webp|xlsx?|xml|zip";

const server = new RegExp(
  `^(www\\.|[a-z\\d-]+(\\.[a-z\\d-]+)*\\.(?!(${endings})([?#]|$))[a-z]{2,}(:\\d+)?([/?#]|$))`,
  "i",
);

/** "site.com", "wa.me/62812": a server without its "https://". In "rules/file.html" and "rules.pdf" there is none. */
export const beginsWithServer = (address: string): boolean => server.test(address);

/** The whole address of a link or picture that names no server. Sites write "/apkfile" where ".apk" is meant. */
export const siteFile = (address: string): string =>
  (siteAddress(beginsWithServer(address) ? `https://${address}` : address) ?? address).replace(
    "/apkfile",
    ".apk",
  );
