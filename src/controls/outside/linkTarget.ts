import { clientPage } from "~/core/clientPage";
import type { PageKey } from "~/core/pages";
import { siteFileUrl } from "./siteHtmlUrls";

export type LinkTarget = { page: PageKey } | { url: string };

/** Whether a link doesn't lead to another page, because it is empty or starts with "#" or "javascript:". */
export const isEmptyLink = (link: string) => /^\s*(#|javascript:|$)/i.test(link);

/** The target of a link in the site's own content. Returns `undefined` for an empty link. */
export const linkTarget = (link = ""): LinkTarget | undefined => {
  if (isEmptyLink(link)) return undefined;
  const page = clientPage(link);
  return page ? { page } : { url: siteFileUrl(link.trim()) };
};
