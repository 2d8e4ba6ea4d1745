/*
 * Tests the balance bar against a fake back office, by what is on the screen and by which requests
 * were made. The tests share `office` and replace its responses midway, to make a later request
 * fail or return a new balance. The dialogs are rendered next to the bar, because errors and
 * transfer results appear there.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { showDialog, useDialogs } from "~/controls/dialogs/dialogs";
import { OpenDialogs } from "~/controls/dialogs/OpenDialogs";
import { useNavigationState } from "~/core/navigationState";
import { useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { fakeBackOffice, webPage } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { BalanceBar } from "./BalanceBar";
import { refreshMoneyNowAndLater } from "./refreshMoney";

const office = fakeBackOffice({ getBal: { data: "1,000.50" }, ajaxZUDBal: { data: "75,000.00" } });

beforeEach(() => {
  useLoginState.setState({ loggedIn: true });
  useDialogs.setState({ dialogs: [] });
  // The bar only offers the `Game Transfer` button if `showWallet` is set.
  useSiteState.setState({ providers: { wallets: [], showWallet: ["zud"] } });
  show(
    <>
      <OpenDialogs />
      <BalanceBar />
    </>,
  );
});

test("refetches the balance on a page change; if this fails, the old balance stays and a tap shows the error", async () => {
  await screen.findByText("1,000.50");
  office.responses.getBal = { message: "Busy, please wait" };
  // The new page key triggers the refetch through the bar's subscription, so the failing response
  // has to be in place before this line.
  useNavigationState.setState({ pageKey: "Promo" });
  fireEvent.click(await screen.findByLabelText("Not up to date"));
  expect(await screen.findByText("Busy, please wait")).toBeTruthy();
  expect(screen.getByText("1,000.50")).toBeTruthy();

  office.responses.getBal = { data: "900.00" };
  fireEvent.click(screen.getByLabelText("Refresh balance"));
  expect(await screen.findByText("900.00")).toBeTruthy();
  expect(screen.queryByLabelText("Not up to date")).toBeNull();
  // The refresh button also calls `refreshZudBalance`, but while the row of the ZUD wallet is
  // closed, this must not cause a request.
  expect(office.requests("ajaxZUDBal")).toEqual([]);
});

test("after a payment, the balance is refetched repeatedly, but not while a request is pending or a dialog is open", async () => {
  await screen.findByText("1,000.50");
  vi.useFakeTimers();
  // Registered at once, so that the real timers also return if an expectation fails.
  onTestFinished(() => void vi.useRealTimers());
  let money = 1_050;
  // Each answer takes 20 seconds, which leaves time for a refetch to fall due while one is
  // pending. `money` is read when the answer is sent, not when the request arrives.
  office.responses.getBal = () =>
    new Promise((result) => setTimeout(() => result({ data: `${money}.50` }), 20_000));
  const advanceSeconds = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
  void refreshMoneyNowAndLater();
  await advanceSeconds(21);
  expect(screen.getByText("1,050.50")).toBeTruthy();
  money = 1_100;
  await advanceSeconds(60);
  expect(screen.getByText("1,100.50")).toBeTruthy();
  // The first load, the immediate refetch and one later refetch.
  expect(office.requests("getBal")).toHaveLength(3);
  void refreshMoneyNowAndLater();
  // No refetch may run while a dialog is open, because a failed one would disable forms that need the balance.
  void showDialog({ kind: "plain", message: "" });
  await advanceSeconds(81);
  // Only the immediate refetch of the second call has been added; the later ones were skipped
  // because of the dialog.
  expect(office.requests("getBal")).toHaveLength(4);
});

// The first column only names the case. A refusal shows the server's own message, whereas a web
// page in place of JSON leaves the outcome unknown, unless its status is 403.
test.each([
  ["success", "Transfer Successfull", { amt: "75000.00" }],
  ["refusal", "The ZUD wallet is closed.", { message: "The ZUD wallet is closed." }],
  ["web page", "transferOutcomeUnknown", webPage()],
  ["web page, status 403", "Something went wrong!", webPage("<html>Forbidden</html>", 403)],
  ["empty JSON object", "Transfer Successfull", {}],
])(
  "a double tap transfers the ZUD balance once (response: %s) and shows %j",
  async (_, message, response) => {
    office.responses.ajaxZUDTran = response;
    fireEvent.click(screen.getByText("Game Transfer"));
    await screen.findByText("75,000.00");
    const findButton = () => screen.getByText("To main wallet").closest("button") as HTMLButtonElement;
    await waitFor(() => expect(findButton().disabled).toBe(false));
    // Set before the tap, so that the refetch after the transfer finds the wallet empty while the
    // screen still shows 75,000.00.
    office.responses.ajaxZUDBal = { data: "0.00" };
    fireEvent.click(findButton());
    fireEvent.click(findButton());
    expect(await screen.findByText(message)).toBeTruthy();
    expect(office.requests("ajaxZUDTran").map(({ json }) => json)).toEqual([{ amt: "75000.00" }]);
    // Both balances are refetched, and the ZUD wallet is now empty.
    await screen.findByText("0.00");
    // The first load and one refetch, which also follows a refused transfer.
    expect(office.requests("getBal")).toHaveLength(2);
    expect(findButton().disabled).toBe(true);
  },
);
