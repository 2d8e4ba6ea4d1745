import { readFlag, readText } from "~/platform/preferences";
import { useNavigationState } from "./navigationState";
import type { PageKey } from "./pages";
import { knownProfile } from "./profile";
import { isLoggedIn } from "./session";
import { siteCommon } from "./siteState";

/** Names that contain the site's own id are given by the site: their players choose another. */
const hasGivenName = (userName: string, agentId: string | undefined) =>
  !!agentId && userName.toLowerCase().includes(agentId.toLowerCase());

/** What the site demands of the player before anything else. */
export const forcedPage = (): PageKey | undefined => {
  if (!isLoggedIn()) return undefined;
  const common = siteCommon();
  if (common?.forceResetUserName || /email|mobile/i.test(common?.forceResetEmailPhone ?? ""))
    return "getPhoneNumber";
  const userName = knownProfile()?.userName ?? readText("loginUserName") ?? "";
  if (hasGivenName(userName, common?.settings.agentId)) return "ChangeUsernamePath";
  return readFlag("passwordChange") ? "ResetPasswordPath" : undefined;
};

/** The one answer to where a player belongs: after a login, at the start, after an accepted demand. */
export const pageAfterLogin = (): PageKey => {
  const forced = forcedPage();
  if (forced) return forced;
  const { withdrawTabActive, depositTabActive, historyTabActive } = useNavigationState.getState();
  if (depositTabActive) return "Deposit";
  if (withdrawTabActive) return "Withdraw";
  return historyTabActive ? "History" : "Home";
};
