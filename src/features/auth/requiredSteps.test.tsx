import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { useToast } from "~/controls/toast";
import { queryClient } from "~/core/api/queryClient";
import { useNavigationState } from "~/core/navigationState";
import { readCommonViewData } from "~/core/records/commonViewData";
import { isLoggedIn, startSession } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { writeFlag } from "~/platform/preferences";
import { fakeBackOffice, webPage } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { ForcedDetailsPage } from "./ForcedDetailsPage";
import { ForcedPasswordPage } from "./ForcedPasswordPage";
import { TwoFactorPage } from "./TwoFactorPage";

const office = fakeBackOffice({
  profile: { data: { User: { user_name: "anna" } } },
  security: { data: { fa2: { enabled: true } } },
  forceReset: webPage(),
  disable2FA: webPage(),
});

test.each([
  ["the required password change", ForcedPasswordPage, "Submit", "sunny777"],
  ["disabling two-factor login", TwoFactorPage, "disable", "123456"],
])("unknown outcome of %s: shows no message if the session has ended", async (_, Page, button, typed) => {
  startSession();
  writeFlag("passwordChange", true);
  show(<Page />);
  const sendButton = await screen.findByRole("button", { name: button });
  for (const input of document.querySelectorAll("input"))
    fireEvent.change(input, { target: { value: typed } });
  const sessionEnded = { message: "Silahkan masuk" };
  Object.assign(office.responses, { profile: sessionEnded, security: sessionEnded });
  fireEvent.click(sendButton);
  await waitFor(() => expect([isLoggedIn(), queryClient.isFetching()]).toEqual([false, 0]));
  await act(async () => {});
  expect(useDialogs.getState().dialogs).toEqual([]);
});

test("required details: an unknown outcome doesn't lock the player out, even if their number is then reported as taken", async () => {
  startSession();
  const requirement = { force_reset_email_phone: "mobile", website_settings: {} };
  useSiteState.setState({ common: readCommonViewData(requirement) });
  useNavigationState.setState({ pageKey: "getPhoneNumber" });
  Object.assign(office.responses, { checkExistingMobile: "true", "force-reset-details": webPage() });
  show(<ForcedDetailsPage />);
  const submitForm = () => fireEvent.click(screen.getByRole("button", { name: "Submit" }));
  const changeNumber = (value: string) =>
    fireEvent.change(screen.getByLabelText("Cellphone"), { target: { value } });
  changeNumber("81255500002");
  submitForm();
  await waitFor(() => expect(useDialogs.getState().dialogs).toHaveLength(1));

  const taken = "This number is taken.";
  const getCommonViewData = { website_settings: {} };
  Object.assign(office.responses, {
    getCommonViewData,
    checkExistingMobile: taken,
    "force-reset-details": { s: "f", m: taken },
  });
  changeNumber("081255500002");
  await screen.findByText(taken);
  submitForm();
  await waitFor(() => expect(useNavigationState.getState().pageKey).toBe("Home"));
  expect(useToast.getState().toast?.text).toBe("Your details have been updated.");
});
