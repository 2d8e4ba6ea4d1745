import type { PageKey } from "./pages";
import { isLoggedIn } from "./session";
import { siteCommon } from "./siteState";

const pages: Record<string, PageKey | undefined> = {
  "": "Home",
  "/promotion": "Promo",
  "/memo": "InboxMemo",
  "/register": "Register",
};

/** Server and path; editors write "https://www.site.com/promotion/", "site.com/promotion" or "/promotion". */
const partsOf = (address: string) =>
  /^(?:https?:)?(?:\/\/)?(?:www\.)?([^/?#]*)([^?#]*)/.exec(address.trim().toLowerCase())?.slice(1) ?? [];

/** Whether an address lies on the site's own server, under any of the site's names. */
const isOwnAddress = (address: string): boolean => {
  const names = [location.host, ...(siteCommon()?.settings.webUrls ?? [])];
  return names.some((name) => partsOf(name)[0] === partsOf(address)[0]);
};

/** The page of the client that a link of the site means, if it means one. */
export const clientPage = (link: string): PageKey | undefined => {
  const [server, path = ""] = partsOf(link);
  if (server ? !isOwnAddress(link) : !path) return undefined;
  const page = pages[path.replace(/\/+$/, "")];
  // Whoever is logged in has an account already.
  return page === "Register" && isLoggedIn() ? "Home" : page;
};
