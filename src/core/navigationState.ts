import { create } from "zustand";
import type { Page, PageKey } from "./pages";

export type GoneNotice = { title: string; message?: string };

/**
 * A page in the history. `key` is its current key, because some pages have several keys. A new `visit` number remounts
 * the page, except for the home page.
 */
export type OpenPage = { page: Page; key: PageKey; visit: number };

/** The current page, and the menus and notices on top of it. */
export type NavigationState = {
  route: "/splash" | "update" | "/maintenance" | "/dashboard";
  pageKey: PageKey;
  /** The pages that Back returns to, followed by the current page. */
  pageHistory: OpenPage[];
  /** Whether a category page lists its games or the sub-games of one game. */
  gameListType: "main" | "subList";
  /** Slug of the game category whose page is open. */
  category?: string;
  /** The side menu, the account panel or a quick menu. */
  openMenu?: "menu" | "account" | "wallet" | "contact";
  /** Submenu that is open next to the side menu. */
  subMenu?: "funds" | "games";
  /** Set when the session has expired. The app shell then shows a notice and resets the value. */
  sessionNotice: boolean;
  /** Full-screen notice that the site is gone (status 410). */
  goneNotice?: GoneNotice;
  /** Page that a guest wanted to open. It is shown after the login. */
  returnToPage?: PageKey;
  /** Promotion that the "Promo" page opens in a pop-up. */
  promotionRowId?: string;
};

export const initialNavigationState: NavigationState = {
  route: "/splash",
  pageKey: "Home",
  pageHistory: [{ page: "Home", key: "Home", visit: 0 }],
  gameListType: "main",
  category: undefined,
  openMenu: undefined,
  subMenu: undefined,
  sessionNotice: false,
  goneNotice: undefined,
  returnToPage: undefined,
  promotionRowId: undefined,
};

export const useNavigationState = create<NavigationState>()(() => initialNavigationState);
