import { requestLogout } from "~/core/api/client";
import { csrfToken } from "~/core/api/csrfToken";
import { checkSessionOwner, clearPlayer, isLoggedIn, startSession } from "~/core/session";
import { commonViewData } from "~/core/siteState";
import { isSameClientRun, markClientRun } from "~/platform/clientRun";
import {
  onChangeInOtherTab,
  readFlag,
  readPreference,
  writeFlag,
  writePreference,
} from "~/platform/preferences";

/** Stores whether to remember the login. Without "Remember Me", the login ends when the client is closed. */
export const rememberLogin = (remember: boolean) => {
  writeFlag("rememberLogin", remember ? undefined : false);
  if (!remember) markClientRun();
};

/** Ends a login without "Remember Me". The client logs the player out even if the back office can't end the session. */
const forgetLogin = async () => {
  const ended = await requestLogout();
  clearPlayer();
  if (ended) return;
  // The back office still has the session. With these two settings, the next start tries to end it again.
  writePreference("isLoggedIn", "yes");
  writeFlag("rememberLogin", false);
};

/**
 * Call this at the start, after the site's data has loaded. Restores the last login, unless "Remember Me" was off and
 * the client has been closed since.
 */
export const restoreLogin = async () => {
  if (readPreference("isLoggedIn") !== "yes" || isLoggedIn()) return;
  if (readFlag("rememberLogin") === false) {
    if (!(await isSameClientRun())) return forgetLogin();
    markClientRun();
  }
  startSession();
  const player = commonViewData()?.playerObjectId;
  if (player) checkSessionOwner(player);
  // Get the CSRF token only now, so that it belongs to the session that was just checked.
  csrfToken().catch(() => {});
};

// All tabs share their cookies, so a login or logout in another tab also applies to this one.
onChangeInOtherTab("loginUserName", () => {
  // Hides the page, because on a slow network the previous player's balance would stay visible until the page has
  // reloaded.
  document.body.hidden = true;
  location.reload();
});
