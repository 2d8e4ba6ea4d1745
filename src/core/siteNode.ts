import { object, text } from "./records/read";
import { readSiteConfig, type SiteConfig } from "./records/siteConfig";
import { absoluteUrl, settings } from "./settings";

/** The second part of the package identifier names the site: app.demo.client is "demo". */
export const siteKey = settings.appId.split(".")[1] ?? settings.appId;

/** Where the configuration database keeps a node. */
export const nodeAddress = (folder: "update" | "config", key: string) =>
  `${settings.configUrl}${folder}/${encodeURIComponent(key)}.json`;

/** How long an answer may take. Nodes are short, and a start that hangs has to say so soon. */
export const nodeTimeout = 15_000;

/** What a site's node tells of it; nothing when that is no site. */
export const siteConfigIn = (node: unknown): SiteConfig | undefined => {
  const address = text(object(node)?.baseUrl)?.trim() ?? "";
  // Without "https://", "site.example/api" would be taken for a folder of the configuration database.
  const isWhole = /^(https?:\/)?\//i.test(address);
  return readSiteConfig(node, isWhole ? absoluteUrl(address)?.replace(/\/*$/, "/") : undefined);
};
