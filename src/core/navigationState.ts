import { create } from "zustand";

export type GoneNotice = { title: string; message?: string };

/**
 * A page that led here, with the key that it shows now: one page may hold several. Each visit has a number of its
 * own, so that a page visited anew is built anew.
 */
export type OpenPage = { page: number; key: string; visit: number };

/** Where the player is, and what lies open over the page. */
export type NavigationState = {
  /** "/splash", "update", "/maintenance" or "/dashboard". */
  route: string;
  /** Key of the page that the dashboard shows. */
  pageKey: string;
  /** The pages that led here, this one last. */
  pageHistory: OpenPage[];
  /** What a category page lists: its own games, or the sub-games of one of them. */
  gameListType: "main" | "subList";
  /** Slug of the open category page. */
  category?: string;
  menuClosed: boolean;
  subMenuOpen: boolean;
  subMenuName?: "funds" | "games";
  accountPanelOpen: boolean;
  walletMenuShown: boolean;
  contactMenuShown: boolean;
  /** Why the session ended; the frame shows it once. */
  sessionNotice?: string;
  /** The site refused this client for good (status 410); covers everything. */
  goneNotice?: GoneNotice;
  /** Where the player was heading before login or PIN. */
  depositTabActive: boolean;
  withdrawTabActive: boolean;
  historyTabActive: boolean;
  /** The promotion that "Promo" opens with. */
  promotionRowId?: string;
};

export const startOfNavigation: NavigationState = {
  route: "/splash",
  pageKey: "Home",
  pageHistory: [{ page: 0, key: "Home", visit: 0 }],
  gameListType: "main",
  category: undefined,
  menuClosed: true,
  subMenuOpen: false,
  subMenuName: undefined,
  accountPanelOpen: false,
  walletMenuShown: false,
  contactMenuShown: false,
  sessionNotice: undefined,
  goneNotice: undefined,
  depositTabActive: false,
  withdrawTabActive: false,
  historyTabActive: false,
  promotionRowId: undefined,
};

export const useNavigationState = create<NavigationState>()(() => startOfNavigation);
