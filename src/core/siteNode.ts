import { object, text } from "./records/read";
import { readSiteConfig, type SiteConfig } from "./records/siteConfig";
import { absoluteUrl, settings } from "./settings";

/** The site's key is the second part of the package ID: "demo" in "app.demo.client". */
export const siteKey = settings.appId.split(".")[1] ?? settings.appId;

/** Returns the URL of a node in the configuration database. */
export const nodeUrl = (folder: "update" | "config", key: string) =>
  `${settings.configUrl}${folder}/${encodeURIComponent(key)}.json`;

/**
 * Timeout for a node, in milliseconds. It is short, because nodes are small, and a start without a response has to fail
 * soon.
 */
export const nodeTimeout = 15_000;

/** Returns the site's record, or `undefined` if the node has no valid `baseUrl`. */
export const readConfigFromNode = (node: unknown): SiteConfig | undefined => {
  const url = text(object(node)?.baseUrl)?.trim() ?? "";
  // Only accepts URLs that start with "https://", "http://" or "/", because "site.example/api" would be treated as a
  // path in the configuration database.
  const isAbsolute = /^(https?:\/)?\//i.test(url);
  return readSiteConfig(node, isAbsolute ? absoluteUrl(url)?.replace(/\/*$/, "/") : undefined);
};
