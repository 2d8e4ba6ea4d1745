import { requestLogout } from "~/core/api/client";
import { csrfToken } from "~/core/api/csrfToken";
import { checkSessionOwner, clearPlayer, isLoggedIn, startSession } from "~/core/session";
import { siteCommon } from "~/core/siteState";
import {
  onChangeInOtherTab,
  readFlag,
  readPreference,
  writeFlag,
  writePreference,
} from "~/platform/preferences";
import { isSameRun, markRun } from "~/platform/run";

/** Without "Remember Me" the login ends with the app. */
export const rememberLogin = (remember: boolean) => {
  writeFlag("rememberLogin", remember ? undefined : false);
  if (!remember) markRun();
};

/** Ends a login that wasn't to be remembered. Even if the site can't end its session, nobody gets in from here. */
const forgetLogin = async () => {
  const ended = await requestLogout();
  clearPlayer();
  if (ended) return;
  // The site's session is still there: these two make the next start try again.
  writePreference("isLoggedIn", "yes");
  writeFlag("rememberLogin", false);
};

/** At the start, once the site is known: who was logged in still is, unless he wasn't to be remembered. */
export const restoreLogin = async () => {
  if (readPreference("isLoggedIn") !== "yes" || isLoggedIn()) return;
  if (readFlag("rememberLogin") === false) {
    if (!(await isSameRun())) return forgetLogin();
    markRun();
  }
  startSession();
  const player = siteCommon()?.playerObjectId;
  if (player) checkSessionOwner(player);
  // A token that is taken now belongs to the session that has just been looked at.
  csrfToken().catch(() => {});
};

// All tabs share the cookies: who comes in or leaves in another tab does so in this one.
onChangeInOtherTab("loginUserName", () => {
  // On a slow line the last player's balance would stand there until the new page comes.
  document.body.hidden = true;
  location.reload();
});
