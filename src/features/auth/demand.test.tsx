import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { queryClient } from "~/core/api/queryClient";
import { isLoggedIn, startSession } from "~/core/session";
import { fakeBackOffice, webPage } from "~/fakeBackOffice";
import { writeFlag } from "~/platform/preferences";
import { show } from "~/show";
import { ForcedPasswordPage } from "./ForcedPasswordPage";
import { TwoFactorPage } from "./TwoFactorPage";

const office = fakeBackOffice({
  profile: { data: { User: { user_name: "anna" } } },
  security: { data: { fa2: { enabled: true } } },
  forceReset: webPage(),
  disable2FA: webPage(),
});

test.each([
  ["a new password", ForcedPasswordPage, "Submit", "sunny777"],
  ["two-factor login", TwoFactorPage, "disable", "123456"],
])("%s, its answer lost: a session that is over by then tells nothing", async (_, Page, button, typed) => {
  startSession();
  writeFlag("passwordChange", true);
  show(<Page />);
  const send = await screen.findByRole("button", { name: button });
  for (const input of document.querySelectorAll("input"))
    fireEvent.change(input, { target: { value: typed } });
  const over = { message: "Silahkan masuk" };
  Object.assign(office.answers, { profile: over, security: over });
  fireEvent.click(send);
  await waitFor(() => expect([isLoggedIn(), queryClient.isFetching()]).toEqual([false, 0]));
  await act(async () => {});
  expect(useDialogs.getState().dialogs).toEqual([]);
});
