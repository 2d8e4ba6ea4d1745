import { type LinkTarget, linkTarget } from "~/controls/outside/linkTarget";
import { beginsWithServer } from "~/controls/outside/siteHtml";
import type { Banner } from "./siteBanners";

/** "/slots": a page of the site's older website, which the client doesn't have. "/rules.pdf" is a file. */
const isOldPage = (link: string) =>
  !/^\s*(\w+:|\/\/)|\.\w+\s*([?#]|$)/.test(link) && !beginsWithServer(link.trim());

/** Where a tap on a banner leads. One that leads nowhere is a picture only. */
export const bannerLink = ({
  link = "",
  promotionRowId,
}: Pick<Banner, "link" | "promotionRowId">): LinkTarget | undefined => {
  if (promotionRowId) return { page: "Promo" };
  const target = linkTarget(link);
  if (!target || "address" in target) return isOldPage(link) ? undefined : target;
  // Banners stand on the home page.
  return target.page === "Home" ? undefined : target;
};
