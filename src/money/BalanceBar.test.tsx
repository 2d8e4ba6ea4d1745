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
  useSiteState.setState({ providers: { wallets: [], showWallet: ["zud"] } });
  show(
    <>
      <OpenDialogs />
      <BalanceBar />
    </>,
  );
});

test("each page asks for the balance; one that can't be told again stays and says why at a tap", async () => {
  await screen.findByText("1,000.50");
  office.answers.getBal = { message: "Busy, please wait" };
  useNavigationState.setState({ pageKey: "Promo" });
  fireEvent.click(await screen.findByLabelText("Not up to date"));
  expect(await screen.findByText("Busy, please wait")).toBeTruthy();
  expect(screen.getByText("1,000.50")).toBeTruthy();

  office.answers.getBal = { data: "900.00" };
  fireEvent.click(screen.getByLabelText("Refresh balance"));
  expect(await screen.findByText("900.00")).toBeTruthy();
  expect(screen.queryByLabelText("Not up to date")).toBeNull();
  expect(office.requests("ajaxZUDBal")).toEqual([]);
});

test("after a payment the balance is asked for later, too, but no look breaks off the one before", async () => {
  await screen.findByText("1,000.50");
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let money = 1_050;
  office.answers.getBal = () =>
    new Promise((answer) => setTimeout(() => answer({ data: `${money}.50` }), 20_000));
  const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
  void refreshMoneyNowAndLater();
  await pass(21);
  expect(screen.getByText("1,050.50")).toBeTruthy();
  money = 1_100;
  await pass(60);
  expect(screen.getByText("1,100.50")).toBeTruthy();
  expect(office.requests("getBal")).toHaveLength(3);
  void refreshMoneyNowAndLater();
  // Forms in dialogs need a balance, and a look may fail.
  void showDialog({ kind: "plain", message: "" });
  await pass(81);
  expect(office.requests("getBal")).toHaveLength(4);
});

test.each([
  ["done", { amt: "75000.00" }, "Transfer Successfull"],
  ["refused", { message: "The ZUD wallet is closed." }, "The ZUD wallet is closed."],
  ["unreadable", webPage(), "transferOutcomeUnknown"],
  ["kept from the site", webPage("<html>Forbidden</html>", 403), "Something went wrong!"],
  ["done without a word", {}, "Transfer Successfull"],
])("a game's wallet is emptied once for two quick taps: %s", async (_, reply, said) => {
  office.answers.ajaxZUDTran = reply;
  fireEvent.click(screen.getByText("Game Transfer"));
  await screen.findByText("75,000.00");
  const button = () => screen.getByText("To main wallet").closest("button") as HTMLButtonElement;
  await waitFor(() => expect(button().disabled).toBe(false));
  office.answers.ajaxZUDBal = { data: "0.00" };
  fireEvent.click(button());
  fireEvent.click(button());
  expect(await screen.findByText(said)).toBeTruthy();
  expect(office.requests("ajaxZUDTran").map(({ json }) => json)).toEqual([{ amt: "75000.00" }]);
  // Both balances are asked anew, and nothing is left to move.
  await screen.findByText("0.00");
  expect(office.requests("getBal")).toHaveLength(2);
  expect(button().disabled).toBe(true);
});
