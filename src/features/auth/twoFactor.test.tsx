import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { clearPlayer } from "~/core/session";
import { fakeBackOffice, webPage } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { TwoFactorPage } from "./TwoFactorPage";

const securityResponse = (enabled: boolean) => ({ data: { fa2: { enabled } } });
const office = fakeBackOffice({ security: securityResponse(true), disable2FA: webPage() });

test.each([
  ["off", "Two-factor login is off."],
  ["on", "We don't know whether this went through"],
])("unknown outcome of disabling two-factor login, which is now %s: shows %j", async (state, message) => {
  clearPlayer();
  show(<TwoFactorPage />);
  const [first] = await screen.findAllByRole("textbox");
  fireEvent.change(first as HTMLElement, { target: { value: "123456" } });
  office.responses.security = securityResponse(state === "on");
  fireEvent.click(screen.getByRole("button", { name: "disable" }));
  await waitFor(() => expect(useDialogs.getState().dialogs).toMatchObject([{ content: { message } }]));
  expect(!!screen.queryByRole("button", { name: "disable" })).toBe(state === "on");
});
