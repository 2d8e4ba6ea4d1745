import { firstPageReady } from "~/core/firstPage";
import { screenOf, startScreenOf } from "./Screen";

/** Parts of the app shell that are loaded separately. */
export const shellScreens = {
  /** Account panel for guests. */
  guestPanel: screenOf(() => import("~/features/auth/LoginPanel"), "LoginPanel"),
  /** Account panel for logged-in players. */
  playerPanel: screenOf(() => import("~/features/profile/ProfileScreen"), "ProfileScreen"),
  /** Shown between header and page to logged-in players. */
  balanceBar: startScreenOf(() => import("~/money/BalanceBar"), "BalanceBar"),
  /** Shows notifications to logged-in players. */
  realtimeNotices: startScreenOf(
    // Waits for the first page, so that the two don't share the bandwidth.
    () => firstPageReady.then(() => import("~/features/contact/RealtimeNotices")),
    "RealtimeNotices",
  ),
  /** Content of the contact quick menu. */
  contactChannels: startScreenOf(() => import("./ContactChannels"), "ContactChannels"),
};
