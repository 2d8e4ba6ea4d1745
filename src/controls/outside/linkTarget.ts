import { clientPage } from "~/core/clientPage";
import type { PageKey } from "~/core/pages";
import { siteFile } from "./siteHtml";

export type LinkTarget = { page: PageKey } | { address: string };

/** Such as "#" or "javascript:;". */
export const leadsNowhere = (link: string) => /^\s*(#|javascript:|$)/i.test(link);

/** Where a link leads that the site's people wrote. `undefined` if it leads nowhere. */
export const linkTarget = (link = ""): LinkTarget | undefined => {
  if (leadsNowhere(link)) return undefined;
  const page = clientPage(link);
  return page ? { page } : { address: siteFile(link.trim()) };
};
