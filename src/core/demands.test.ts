/*
 * Takes a logged-in player through the pages that demand contact details, a new user name and a
 * new password, and checks the page reached after each step. The steps share the stored
 * preferences, the session and the navigation state.
 */
import { expect, test } from "vitest";
import { writeFlag, writeText } from "~/platform/preferences";
import { detailsGiven, goOn, passwordGiven, userNameGiven } from "./demands";
import { useNavigationState } from "./navigationState";
import { pageAfterLogin } from "./pageAfterLogin";
import { readCommonViewData } from "./records/commonViewData";
import { startSession } from "./session";
import { useSiteState } from "./siteState";

test("each accepted demand leads to the next one, also when the profile can't be loaded again", () => {
  const common = { force_reset_email_phone: "email", website_settings: { agent_id: "DemoSite" } };
  useSiteState.setState({ common: readCommonViewData(common) });
  writeText("loginUserName", "demosite7");
  writeFlag("passwordChange", true);
  startSession();
  expect(pageAfterLogin()).toBe("getPhoneNumber");

  // `map` runs the steps in order, and each starts from the state the previous one left, so
  // reordering the array changes the pages.
  const pages = [detailsGiven, () => userNameGiven("anna77"), passwordGiven].map((given) => {
    given();
    goOn();
    return useNavigationState.getState().pageKey;
  });
  // "Home" comes last because no demand is left by then.
  expect(pages).toEqual(["ChangeUsernamePath", "ResetPasswordPath", "Home"]);
  // Otherwise the back key would lead home from home.
  expect(useNavigationState.getState().pageHistory).toHaveLength(1);
});
