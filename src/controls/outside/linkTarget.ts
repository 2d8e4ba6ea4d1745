import { clientPage } from "~/core/clientPage";
import type { PageKey } from "~/core/pages";
import { siteFile } from "./siteHtml";

export type LinkTarget = { page: PageKey } | { address: string };

/** Where a link leads that the site's people wrote. They write "#" or "javascript:;" where it leads nowhere. */
export const linkTarget = (link = ""): LinkTarget | undefined => {
  if (/^\s*(#|javascript:|$)/i.test(link)) return undefined;
  const page = clientPage(link);
  return page ? { page } : { address: siteFile(link.trim()) };
};
