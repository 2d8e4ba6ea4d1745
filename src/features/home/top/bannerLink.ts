import { type LinkTarget, linkTarget } from "~/controls/outside/linkTarget";
import { startsWithHost } from "~/controls/outside/siteHtmlUrls";
import type { Banner } from "./siteBanners";

/**
 * Whether a link such as "/slots" leads to a page of the site's older website, which the client can't open. A link such
 * as "/rules.pdf" leads to a file.
 */
const isLegacyPage = (link: string) =>
  !/^\s*(\w+:|\/\/)|\.\w+\s*([?#]|$)/.test(link) && !startsWithHost(link.trim());

/** Returns the target of a banner, or `undefined` if a tap does nothing. */
export const bannerLink = ({
  link = "",
  promotionRowId,
}: Pick<Banner, "link" | "promotionRowId">): LinkTarget | undefined => {
  if (promotionRowId) return { page: "Promo" };
  const target = linkTarget(link);
  if (!target || "url" in target) return isLegacyPage(link) ? undefined : target;
  // A link to the home page does nothing, because the player is already there.
  return target.page === "Home" ? undefined : target;
};
