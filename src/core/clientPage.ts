import type { PageKey } from "./pages";
import { isLoggedIn } from "./session";
import { commonViewData } from "./siteState";

const pages: Record<string, PageKey | undefined> = {
  "": "Home",
  "/promotion": "Promo",
  "/memo": "InboxMemo",
  "/register": "Register",
};

/**
 * Returns the host without "www.", and the path. Editors write "https://www.site.com/promotion/", "site.com/promotion"
 * or "/promotion".
 */
const hostAndPath = (url: string) =>
  /^(?:https?:)?(?:\/\/)?(?:www\.)?([^/?#]*)([^?#]*)/.exec(url.trim().toLowerCase())?.slice(1) ?? [];

/** Whether the URL's host is that of the client or one of the site's hosts. */
const isOwnUrl = (url: string): boolean => {
  const hosts = [location.host, ...(commonViewData()?.settings.webUrls ?? [])];
  return hosts.some((host) => hostAndPath(host)[0] === hostAndPath(url)[0]);
};

/** Returns the client's page that a link of the site leads to, or `undefined` for other links. */
export const clientPage = (link: string): PageKey | undefined => {
  const [host, path = ""] = hostAndPath(link);
  if (host ? !isOwnUrl(link) : !path) return undefined;
  const page = pages[path.replace(/\/+$/, "")];
  // Logged-in players get the home page instead of the registration, because they already have an account.
  return page === "Register" && isLoggedIn() ? "Home" : page;
};
