import { readFlag, readPreference } from "~/platform/preferences";
import { useNavigationState } from "./navigationState";
import type { PageKey } from "./pages";
import { isLoggedIn } from "./session";
import { commonViewData } from "./siteState";

/** User names that contain the site's ID were assigned by the site. These players have to choose another name. */
const hasAssignedUserName = (userName: string, agentId: string | undefined) =>
  !!agentId && userName.toLowerCase().includes(agentId.toLowerCase());

/** Whether the player has to enter a new user name, a mobile number or an e-mail address. */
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

/**
 * Returns the page to open at the start or after a login: the page of a required step, the page that the player wanted
 * to open as a guest, or the home page.
 */
export const pageAfterLogin = (): PageKey =>
  requiredPage() ?? useNavigationState.getState().returnToPage ?? "Home";
