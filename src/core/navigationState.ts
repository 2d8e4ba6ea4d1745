import { create } from "zustand";
import type { Page, PageKey } from "./pages";

export type GoneNotice = { title: string; message?: string };

/**
 * A page that led here, with the key that it shows now: one page may hold several. Each visit has a number of its
 * own, so that a page visited anew is built anew.
 */
export type OpenPage = { page: Page; key: PageKey; visit: number };

/** Where the player is, and what lies open over the page. */
export type NavigationState = {
  route: "/splash" | "update" | "/maintenance" | "/dashboard";
  /** Key of the page that the dashboard shows. */
  pageKey: PageKey;
  /** The pages that led here, this one last. */
  pageHistory: OpenPage[];
  /** What a category page lists: its own games, or the sub-games of one of them. */
  gameListType: "main" | "subList";
  /** Slug of the open category page. */
  category?: string;
  /** The side menu, the account panel or a quick menu. */
  openMenu?: "menu" | "account" | "wallet" | "contact";
  /** Unfolded beside the side menu. */
  subMenu?: "funds" | "games";
  /** The session has ended by itself; the frame tells it once. */
  sessionNotice: boolean;
  /** The site refused this client for good (status 410); covers everything. */
  goneNotice?: GoneNotice;
  /** Where a visitor was heading who has to log in first. */
  returnToPage?: PageKey;
  /** The promotion that "Promo" opens with. */
  promotionRowId?: string;
};

export const startOfNavigation: NavigationState = {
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

export const useNavigationState = create<NavigationState>()(() => startOfNavigation);
