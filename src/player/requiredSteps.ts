import { goToPageKey } from "~/core/goToPageKey";
import { reloadProfile, updateCachedProfile } from "~/core/profile";
import { useSiteState } from "~/core/siteState";
import { writeFlag, writePreference } from "~/platform/preferences";

// These functions mark a required step as done immediately, because the profile may load late or not at all.

export const markUserNameChanged = (userName: string) => {
  writePreference("loginUserName", userName);
  updateCachedProfile({ userName });
};

export const markPasswordChanged = () => writeFlag("passwordChange", false);

export const markDetailsUpdated = () =>
  useSiteState.setState(({ common }) => ({
    common: common && { ...common, forceResetEmailPhone: undefined, forceResetUserName: false },
  }));

/** Opens the page of the next required step, or the home page if there is none. */
export const goToNextRequiredPage = () => {
  reloadProfile().catch(() => {});
  goToPageKey("Home");
};
