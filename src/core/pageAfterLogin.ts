import { readFlag, readPreference } from "~/platform/preferences";
import { useNavigationState } from "./navigationState";
import type { PageKey } from "./pages";
import { isLoggedIn } from "./session";
import { commonViewData } from "./siteState";

/** User names that contain the site's ID were assigned by the site. These players have to choose another name. */
const hasAssignedUserName = (userName: string, agentId: string | undefined) =>
  !!agentId && userName.toLowerCase().includes(agentId.toLowerCase());

/** Details that the player has to enter again. */
export const requiredDetails = () => {
  const common = commonViewData();
  const contact = common?.forceResetEmailPhone?.toLowerCase() ?? "";
  return {
    userName: !!common?.forceResetUserName,
    mobile: contact.includes("mobile"),
    email: contact.includes("email"),
  };
};

/** Returns the page of the step that the site requires next, or `undefined` if no step is required. */
export const requiredPage = (): PageKey | undefined => {
  if (!isLoggedIn()) return undefined;
  if (Object.values(requiredDetails()).includes(true)) return "getPhoneNumber";
  const userName = readPreference("loginUserName") ?? "";
  if (hasAssignedUserName(userName, commonViewData()?.settings.agentId)) return "ChangeUsernamePath";
  return readFlag("passwordChange") ? "ResetPasswordPath" : undefined;
};

/** Returns the page that opens at the start, after a login and after a required step. */
export const pageAfterLogin = (): PageKey =>
  requiredPage() ?? useNavigationState.getState().returnToPage ?? "Home";
