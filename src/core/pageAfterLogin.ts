import { readFlag, readPreference } from "~/platform/preferences";
import { useNavigationState } from "./navigationState";
import type { PageKey } from "./pages";
import { isLoggedIn } from "./session";
import { siteCommon } from "./siteState";

/** Names that contain the site's own id are given by the site: their players choose another. */
const hasAssignedUserName = (userName: string, agentId: string | undefined) =>
  !!agentId && userName.toLowerCase().includes(agentId.toLowerCase());

/** Details that the player has to give anew. */
export const wantedDetails = () => {
  const common = siteCommon();
  const contact = common?.forceResetEmailPhone?.toLowerCase() ?? "";
  return {
    userName: !!common?.forceResetUserName,
    mobile: contact.includes("mobile"),
    email: contact.includes("email"),
  };
};

/** What the site demands of the player before anything else. */
export const forcedPage = (): PageKey | undefined => {
  if (!isLoggedIn()) return undefined;
  if (Object.values(wantedDetails()).includes(true)) return "getPhoneNumber";
  const userName = readPreference("loginUserName") ?? "";
  if (hasAssignedUserName(userName, siteCommon()?.settings.agentId)) return "ChangeUsernamePath";
  return readFlag("passwordChange") ? "ResetPasswordPath" : undefined;
};

/** The one answer to where a player belongs: after a login, at the start, after an accepted demand. */
export const pageAfterLogin = (): PageKey =>
  forcedPage() ?? useNavigationState.getState().returnToPage ?? "Home";
