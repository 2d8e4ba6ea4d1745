import { QueryClientProvider } from "@tanstack/react-query";
import { fireEvent, render, screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { queryClient } from "~/core/api/queryClient";
import { fakeBackOffice, webPage } from "~/fakeBackOffice";
import { TwoFactorPage } from "./TwoFactorPage";

const setup = (enabled: boolean) => ({ data: { fa2: { enabled } } });
const office = fakeBackOffice({ security: setup(true), disable2FA: webPage() });

test.each([
  ["off", "two_factor"],
  ["on", "We don't know whether this went through"],
])("after a lost answer the site itself tells that the switch is %s", async (state, message) => {
  useDialogs.setState({ dialogs: [] });
  render(
    <QueryClientProvider client={queryClient}>
      <TwoFactorPage />
    </QueryClientProvider>,
  );
  const [first] = await screen.findAllByRole("textbox");
  fireEvent.change(first as HTMLElement, { target: { value: "123456" } });
  office.answers.security = setup(state === "on");
  fireEvent.click(screen.getByRole("button", { name: "disable" }));
  await waitFor(() => expect(useDialogs.getState().dialogs).toMatchObject([{ content: { message } }]));
  expect(!!screen.queryByRole("button", { name: "disable" })).toBe(state === "on");
});
