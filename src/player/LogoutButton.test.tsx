/*
 * Clicks the logout button while a money request is absent, pending or about to be aborted, and
 * compares the dialogs that are shown. The back office's answer decides whether the logout
 * succeeds, and the warning about money only follows a successful one. So status 500 gives just
 * the error, even though a request is pending.
 */
import { act, fireEvent, renderHook, screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { useNavigationState } from "~/core/navigationState";
import { onSessionEnd, startSession } from "~/core/session";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { LogoutButton } from "./LogoutButton";

const office = fakeBackOffice();

const neverResponds = () => new Promise(() => {});
/** Simulates a transfer that is only waiting for the new balance. The end of the session aborts the balance request. */
const pendingUntilSessionEnd = () => new Promise<void>(onSessionEnd);

test.each([
  ["without a pending money request shows no message", {}, undefined, []],
  ["with a pending money request shows a warning", {}, neverResponds, ["moneyCutShort"]],
  ["during a transfer that only waits for the new balance shows no message", {}, pendingUntilSessionEnd, []],
  ["that the back office refuses shows an error", withStatus(500), neverResponds, ["Unable to Logout..."]],
  ["from a site that no longer exists shows no message", withStatus(410), neverResponds, []],
])("a logout %s", async (_, respond, transfer, messages) => {
  useDialogs.setState({ dialogs: [] });
  // A leftover notice would suppress the error message.
  useNavigationState.setState({ goneNotice: undefined });
  office.responses.logout = respond;
  startSession();
  const { result } = renderHook(() => useSiteMutation("withdrawal"));
  // `void` keeps `act` from waiting for the transfer, which is still pending at this point.
  if (transfer) await act(async () => void result.current[1](transfer));
  show(<LogoutButton />);
  const button = screen.getByRole("button");
  fireEvent.click(button);
  // The button stays busy until the logout and the check for pending requests are over, so no
  // dialog can follow.
  await waitFor(() => expect(button.getAttribute("aria-busy")).toBe("false"));
  // Compares only the messages, not the kind or title. The lengths must match too, so an empty
  // list means no dialog.
  expect(useDialogs.getState().dialogs.map(({ content }) => content)).toMatchObject(
    messages.map((message) => ({ message })),
  );
});
