import type { PageKey } from "~/core/pages";
import type { Banner } from "./siteBanners";

const pages: Record<string, PageKey | undefined> = {
  "/promotion": "Promo",
  "/memo": "InboxMemo",
  "/register": "Register",
};

/** Where a tap on a banner leads: a page of the client or an address outside. Without either it is a picture only. */
export const bannerLink = ({
  link = "",
  promotionRowId,
}: Pick<Banner, "link" | "promotionRowId">): { page: PageKey } | { address: string } | undefined => {
  if (promotionRowId) return { page: "Promo" };
  const page = pages[link.trim().toLowerCase()];
  if (page) return { page };
  return /^\s*https?:\/\/\S+\s*$/i.test(link) ? { address: link.trim() } : undefined;
};
