import { beginsWithServer, siteFile } from "~/controls/outside/siteHtml";
import { clientPage } from "~/core/clientPage";
import type { PageKey } from "~/core/pages";
import type { Banner } from "./siteBanners";

/** Where a tap on a banner leads: a page of the client or an address outside. Without either it is a picture only. */
export const bannerLink = ({
  link = "",
  promotionRowId,
}: Pick<Banner, "link" | "promotionRowId">): { page: PageKey } | { address: string } | undefined => {
  if (promotionRowId) return { page: "Promo" };
  const page = clientPage(link);
  // Banners stand on the home page.
  if (page) return page === "Home" ? undefined : { page };
  const address = link.trim();
  return /^https?:\/\/\S+$/i.test(address) || beginsWithServer(address)
    ? { address: siteFile(address) }
    : undefined;
};
