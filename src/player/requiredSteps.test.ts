import { expect, test } from "vitest";
import { useNavigationState } from "~/core/navigationState";
import { pageAfterLogin } from "~/core/pageAfterLogin";
import { readCommonViewData } from "~/core/records/commonViewData";
import { startSession } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { writeFlag, writePreference } from "~/platform/preferences";
import {
  goToNextRequiredPage,
  markDetailsUpdated,
  markPasswordChanged,
  markUserNameChanged,
} from "./requiredSteps";

test("opens the next required step after each completed one, even if the profile can't be loaded", () => {
  const common = { force_reset_email_phone: "email", website_settings: { agent_id: "DemoSite" } };
  useSiteState.setState({ common: readCommonViewData(common) });
  writePreference("loginUserName", "demosite7");
  writeFlag("passwordChange", true);
  startSession();
  expect(pageAfterLogin()).toBe("getPhoneNumber");

  const pages = [markDetailsUpdated, () => markUserNameChanged("anna77"), markPasswordChanged].map(
    (markDone) => {
      markDone();
      goToNextRequiredPage();
      return useNavigationState.getState().pageKey;
    },
  );
  expect(pages).toEqual(["ChangeUsernamePath", "ResetPasswordPath", "Home"]);
  // Otherwise the back key would lead from the home page to the home page.
  expect(useNavigationState.getState().pageHistory).toHaveLength(1);
});
