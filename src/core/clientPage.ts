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

/** The page of the client that a link of the site means, if it means one. */
export const clientPage = (link: string): PageKey | undefined => {
  const [server, path = ""] = partsOf(link);
  const own = [location.host, ...(siteCommon()?.settings.webUrls ?? [])].map(
    (address) => partsOf(address)[0],
  );
  if (server ? !own.includes(server) : !path) return undefined;
  const page = pages[path.replace(/\/+$/, "")];
  // Whoever is in has an account.
  return page === "Register" && isLoggedIn() ? "Home" : page;
};
