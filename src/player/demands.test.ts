import { expect, test } from "vitest";
import { useNavigationState } from "~/core/navigationState";
import { pageAfterLogin } from "~/core/pageAfterLogin";
import { readCommonViewData } from "~/core/records/commonViewData";
import { startSession } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { writeFlag, writeText } from "~/platform/preferences";
import { detailsGiven, goOn, passwordGiven, userNameGiven } from "./demands";

test("each accepted demand leads to the next one, also when the profile can't be loaded again", () => {
  const common = { force_reset_email_phone: "email", website_settings: { agent_id: "DemoSite" } };
  useSiteState.setState({ common: readCommonViewData(common) });
  writeText("loginUserName", "demosite7");
  writeFlag("passwordChange", true);
  startSession();
  expect(pageAfterLogin()).toBe("getPhoneNumber");

  const pages = [detailsGiven, () => userNameGiven("anna77"), passwordGiven].map((given) => {
    given();
    goOn();
    return useNavigationState.getState().pageKey;
  });
  expect(pages).toEqual(["ChangeUsernamePath", "ResetPasswordPath", "Home"]);
  // Otherwise the back key would lead home from home.
  expect(useNavigationState.getState().pageHistory).toHaveLength(1);
});
