import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { clearPlayer } from "~/core/session";
import { fakeBackOffice, webPage } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { TwoFactorPage } from "./TwoFactorPage";

const setup = (enabled: boolean) => ({ data: { fa2: { enabled } } });
const office = fakeBackOffice({ security: setup(true), disable2FA: webPage() });

test.each([
  ["off", "Two-factor login is off."],
  ["on", "We don't know whether this went through"],
])("two-factor login is %s after an unknown outcome of disabling it: shows %s", async (state, message) => {
  clearPlayer();
  show(<TwoFactorPage />);
  const [first] = await screen.findAllByRole("textbox");
  fireEvent.change(first as HTMLElement, { target: { value: "123456" } });
  office.responses.security = setup(state === "on");
  fireEvent.click(screen.getByRole("button", { name: "disable" }));
  await waitFor(() => expect(useDialogs.getState().dialogs).toMatchObject([{ content: { message } }]));
  expect(!!screen.queryByRole("button", { name: "disable" })).toBe(state === "on");
});
