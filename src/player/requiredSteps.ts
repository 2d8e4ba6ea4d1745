import { goToPageKey } from "~/core/goToPageKey";
import { changeProfile, reloadProfile } from "~/core/profile";
import { useSiteState } from "~/core/siteState";
import { writeFlag, writePreference } from "~/platform/preferences";

// An accepted answer ends its demand at once: the profile may come late, or not at all.

export const markUserNameChanged = (userName: string) => {
  writePreference("loginUserName", userName);
  changeProfile({ userName });
};

export const markPasswordChanged = () => writeFlag("passwordChange", false);

export const markDetailsUpdated = () =>
  useSiteState.setState(({ common }) => ({
    common: common && { ...common, forceResetEmailPhone: undefined, forceResetUserName: false },
  }));

/** Leads to what the site demands next, or else home. */
export const goToNextRequiredPage = () => {
  reloadProfile().catch(() => {});
  goToPageKey("Home");
};
