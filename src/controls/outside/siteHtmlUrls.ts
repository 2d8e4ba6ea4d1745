import { absoluteUrl, settings } from "~/core/settings";
import { absoluteSiteUrl, siteConfig } from "~/core/siteState";
import { currentSiteStylesheet } from "~/theme/loader";

/** URL of the site's stylesheet for its own HTML, in the current theme. Other servers are accessed by HTTPS only. */
export const siteStylesheetUrl = (): string | undefined => {
  const folder = absoluteUrl(siteConfig()?.cssBaseUrl) ?? settings.cssUrl;
  const url = folder && new URL(currentSiteStylesheet(), folder);
  if (!url) return undefined;
  if (url.protocol === "http:" && url.origin !== location.origin) url.protocol = "https:";
  return url.href;
};

/** File extensions, because "rules.html" could otherwise be a host name. */
const fileExtensions =
  "apk|aspx?|avif|bmp|css|csv|docx?|gif|heic|html?|ico|jpe?g|js|json|jsp|mov|pdf|php|png|pptx?|svg|txt|webm|webp|xlsx?|xml|zip";

const hostPattern = new RegExp(
  `^(www\\.|[a-z\\d-]+(\\.[a-z\\d-]+)*\\.(?!(${fileExtensions})([?#]|$))[a-z]{2,}(:\\d+)?([/?#]|$))`,
  "i",
);

/** Whether a URL without "https://" starts with a host: "site.com" and "wa.me/62812" do, "rules/file.html" doesn't. */
export const startsWithHost = (url: string): boolean => hostPattern.test(url);

/** Absolute URL of a link or image, by default on the site's server. Sites write "/apkfile" instead of ".apk". */
export const siteFileUrl = (url: string): string =>
  (absoluteSiteUrl(startsWithHost(url) ? `https://${url}` : url) ?? url).replace("/apkfile", ".apk");
