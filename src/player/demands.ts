import { goToPageKey } from "~/core/goToPageKey";
import { changeProfile, reloadProfile } from "~/core/profile";
import { useSiteState } from "~/core/siteState";
import { writeFlag, writeText } from "~/platform/preferences";

// An accepted answer ends its demand at once: the profile may come late, or not at all.

export const userNameGiven = (userName: string) => {
  writeText("loginUserName", userName);
  changeProfile({ userName });
};

export const passwordGiven = () => writeFlag("passwordChange", false);

export const detailsGiven = () =>
  useSiteState.setState(({ common }) => ({
    common: common && { ...common, forceResetEmailPhone: undefined, forceResetUserName: false },
  }));

/** Leads to what the site demands next, or else home. */
export const goOn = () => {
  reloadProfile().catch(() => {});
  goToPageKey("Home");
};
