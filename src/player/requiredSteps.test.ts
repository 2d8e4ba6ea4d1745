/*
 * Takes a player with three outstanding steps through them in turn and checks which page opens
 * after each. The site state, a stored user name and a stored flag set the steps up, and the
 * functions under test then clear them one by one.
 */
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

test("each completed step opens the page of the next required step, even if the profile can't be loaded", () => {
  const common = { force_reset_email_phone: "email", website_settings: { agent_id: "DemoSite" } };
  useSiteState.setState({ common: readCommonViewData(common) });
  writePreference("loginUserName", "demosite7");
  writeFlag("passwordChange", true);
  startSession();
  expect(pageAfterLogin()).toBe("getPhoneNumber");

  // `map` runs the steps in array order on shared state, so each result depends on the steps
  // before it. The home page comes last, once no step is left.
  const pages = [markDetailsUpdated, () => markUserNameChanged("anna77"), markPasswordChanged].map(
    (markDone) => {
      markDone();
      goToNextRequiredPage();
      return useNavigationState.getState().pageKey;
    },
  );
  expect(pages).toEqual(["ChangeUsernamePath", "ResetPasswordPath", "Home"]);
  // The history only contains the home page. With a second entry, Back would lead from the home page to itself.
  expect(useNavigationState.getState().pageHistory).toHaveLength(1);
});
