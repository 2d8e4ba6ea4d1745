import { firstPageReady } from "~/core/firstPage";
import { screenOf, startScreenOf } from "./Screen";

/** What stands in the frame itself, beside the pages. */
export const shellScreens = {
  /** Account panel of a visitor. */
  visitorPanel: screenOf(() => import("~/features/auth/LoginPanel"), "LoginPanel"),
  /** Account panel of a player. */
  playerPanel: screenOf(() => import("~/features/profile/ProfileScreen"), "ProfileScreen"),
  /** Between header and page, for players. */
  balanceBar: startScreenOf(() => import("~/money/BalanceBar"), "BalanceBar"),
  /** Shows nothing by itself; there while a player is logged in. */
  realtimeNotices: startScreenOf(
    // Until the first page is there, it needs the line for itself.
    () => firstPageReady.then(() => import("~/features/contact/RealtimeNotices")),
    "RealtimeNotices",
  ),
  /** Contact quick menu. */
  contactChannels: startScreenOf(() => import("./ContactChannels"), "ContactChannels"),
};
