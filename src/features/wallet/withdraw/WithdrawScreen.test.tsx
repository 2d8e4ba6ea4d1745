/*
 * Drives the withdrawal screen as a player would, by labels and visible texts, against a fake back
 * office. A test sets the answers in `office.responses`, fills in and submits the form, and then
 * looks at the recorded "withdraw-submit" requests and at what the screen shows. Several tests
 * unmount the screen and open it again, because drafts, cached forms and running requests outlive
 * the component. Player, session and form counter are reset before each test, so that no draft or
 * token number carries over.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { OpenDialogs } from "~/controls/dialogs/OpenDialogs";
import { useNavigationState } from "~/core/navigationState";
import { clearPlayer, startSession } from "~/core/session";
import { registerAccount } from "~/money/newAccount";
import { money, useStatementType } from "~/money/statementType";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { WithdrawScreen } from "./WithdrawScreen";

let formCount = 0;
const account = { provider_name: "BCA", acc_no: "123", id: "a", status: 1 };
/**
 * Default answers. The form is a function, so that every request for it gets its own token: "form
 * 1", then "form 2". This lets a test tell which form a withdrawal was built from.
 */
const office = fakeBackOffice({
  getBal: { data: "1,000.50" },
  getRefWalletBal: { message: "Referral is not active yet" },
  checkWalletAmount: true,
  "account/withdrawal": () => ({
    data: {
      withdraw_token: `form ${++formCount}`,
      user_banks: [account],
      min_wd: 50,
    },
  }),
});
const readWithdrawals = () => office.requests("withdraw-submit").map(({ json }) => json);

/**
 * `OpenDialogs` is rendered beside the screen, so that messages shown as dialogs can be found in
 * the document too.
 */
const openScreen = () =>
  show(
    <>
      <OpenDialogs />
      <WithdrawScreen />
    </>,
  );

beforeEach(() => {
  formCount = 0;
  clearPlayer();
  startSession();
});

const findForm = () => screen.getByText("withdraw").closest("form");

const withdraw = async (amount: string) => {
  // The form is inert while a submission or a refetch is running. Events fired earlier would test
  // the blocked form instead of a new withdrawal.
  await waitFor(() => expect(findForm()?.inert).toBe(false));
  fireEvent.change(screen.getByLabelText("Amount"), { target: { value: amount } });
  fireEvent.click(screen.getByText("withdraw"));
};

test("sends a withdrawal once; a form that opens in the meantime waits for it and uses a new token", async () => {
  let respond = (_: unknown) => {};
  // Leaves the request open until the test calls `respond`, so that the screen can be closed and
  // reopened while the withdrawal is still being sent.
  office.responses["withdraw-submit"] = () => new Promise((resolve) => (respond = resolve));
  const first = openScreen();
  await screen.findByText("withdraw");
  await withdraw("100");
  // A second click during the request. If it were sent as well, the list at the end of the test
  // would have three entries instead of two.
  fireEvent.click(screen.getByText("withdraw"));
  await waitFor(() => expect(readWithdrawals()).toHaveLength(1));
  first.unmount();
  // Gives the cache time to drop the form of the closed screen. With a cached form, the new screen
  // would show that form instead of the pending message.
  await new Promise((resolve) => setTimeout(resolve, 20));

  openScreen();
  await screen.findByText("stillSending");
  // The withdrawal already carried "form 2", so an unchanged count shows that the reopened screen
  // hasn't requested a form while the withdrawal is pending.
  expect(formCount).toBe(2);
  respond({ s: "s", m: "On its way" });
  expect(await screen.findByText("On its way")).toBeTruthy();
  expect(await screen.findByLabelText("Amount")).toMatchObject({ value: "" });

  await withdraw("60");
  await waitFor(() => expect(readWithdrawals()).toHaveLength(2));
  // The second withdrawal has to use the token of the newest form, whatever its number is by then.
  expect(readWithdrawals()).toMatchObject([
    { amount: "100", user_acc_id: "a", withdraw_token: "form 2" },
    { amount: "60", withdraw_token: `form ${formCount}` },
  ]);
});

test("keeps a draft when the player leaves the page, but not after sending it or logging out", async () => {
  office.responses.getRefWalletBal = { data: "500" };
  office.responses["withdraw-submit"] = { s: "s", m: "On its way" };
  const crypto = { ext_withdraw: "coin2pay", cryptoTokenList: { USDT: [{ Network: "TRC20" }] } };
  office.responses["account/withdrawal"] = { data: { user_banks: [account], ...crypto } };
  // The address is read with `queryBy`, because its field exists only while the crypto method is
  // chosen. Otherwise the result is `undefined` instead of a thrown error.
  const readFieldValues = () => ({
    amount: screen.getByLabelText<HTMLInputElement>("Amount").value,
    referral: screen.getByLabelText<HTMLInputElement>("ReferralWallet").checked,
    address: screen.queryByLabelText<HTMLInputElement>("Wallet Address")?.value,
  });
  const empty = { amount: "", referral: false, address: undefined };
  let page = openScreen();
  const leaveAndReturn = async () => {
    page.unmount();
    page = openScreen();
    await screen.findByText("withdraw");
  };
  const changeText = (field: string, value: string) =>
    fireEvent.change(screen.getByLabelText(field), { target: { value } });

  // The referral wallet can't be selected until its balance has loaded.
  await screen.findByText("500.00");
  fireEvent.click(screen.getByLabelText("ReferralWallet"));
  changeText("Amount", "100");
  fireEvent.click(screen.getByLabelText("Crypto Currency"));
  changeText("Wallet Address", "TR7");
  await leaveAndReturn();
  expect(readFieldValues()).toEqual({ amount: "100", referral: true, address: "TR7" });

  // Switches to the registered account, which is preselected as the only one. The crypto method
  // would also need a token and a network before anything could be sent.
  fireEvent.click(screen.getByLabelText("registed"));
  office.responses["withdraw-submit"] = { s: "f", m: "Not now" };
  fireEvent.click(screen.getByText("withdraw"));
  // After a refusal, the same wallet stays selected for another attempt.
  await waitFor(() => expect(readFieldValues()).toEqual({ ...empty, referral: true }));
  await waitFor(() => expect(findForm()?.inert).toBe(false));
  changeText("Amount", "100");
  office.responses["withdraw-submit"] = { s: "s", m: "On its way" };
  fireEvent.click(screen.getByText("withdraw"));
  // After an accepted withdrawal the wallet goes back to "game" as well, unlike after the refusal
  // above.
  await waitFor(() => expect(readFieldValues()).toEqual(empty));
  await leaveAndReturn();
  expect(readFieldValues()).toEqual(empty);

  changeText("Amount", "50");
  // Logging out has to discard the draft of "50", even though a new session starts right away.
  act(() => {
    clearPlayer();
    startSession();
  });
  await leaveAndReturn();
  expect(readFieldValues()).toEqual(empty);
});

// The two cases lie on either side of the draft's lifetime: 9 minutes is still within it, 11
// minutes is past it.
test.each([
  [9, "is restored", "TR7"],
  [11, "is deleted", ""],
])("%i minutes after the player left the form, the entered address %s", async (minutes, _, address) => {
  // Fakes only the date. Real timers keep running, because the `findBy` queries and the fake
  // responses depend on them.
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  const crypto = { ext_withdraw: "coin2pay", cryptoTokenList: { USDT: [{ Network: "TRC20" }] } };
  office.responses["account/withdrawal"] = { data: { user_banks: [account], ...crypto } };
  const page = openScreen();
  fireEvent.click(await screen.findByLabelText("Crypto Currency"));
  fireEvent.change(screen.getByLabelText("Wallet Address"), { target: { value: "TR7" } });
  page.unmount();
  vi.setSystemTime(Date.now() + minutes * 60_000);
  openScreen();
  // Chooses the method again, so that the address field is there whether or not the choice of
  // method was restored.
  fireEvent.click(await screen.findByLabelText("Crypto Currency"));
  expect(screen.getByLabelText("Wallet Address")).toHaveProperty("value", address);
});

/**
 * Opens a select by its label and picks an entry. A press in a browser also fires `pointerdown`
 * before `click`, so both are sent.
 */
const chooseOption = async (field: string, entry: string) => {
  fireEvent.click(screen.getByRole("combobox", { name: field }));
  const option = await screen.findByRole("option", { name: entry });
  fireEvent.pointerDown(option);
  fireEvent.click(option);
};

// A single account is normally preselected. Here the player had chosen BCA, so silently switching
// to BNI would send the money to an account that they didn't pick.
test("if the site has closed the chosen account, the only remaining one isn't selected automatically", async () => {
  const bni = { provider_name: "BNI", acc_no: "456", id: "b", status: 1 };
  office.responses["account/withdrawal"] = { data: { user_banks: [account, bni] } };
  const page = openScreen();
  await screen.findByText("withdraw");
  await chooseOption("BankTranscationName", "BCA (123)");
  page.unmount();
  // Waits until the form has been removed from the cache.
  await new Promise((resolve) => setTimeout(resolve, 20));
  office.responses["account/withdrawal"] = { data: { user_banks: [bni] } };
  openScreen();
  await screen.findByText("1,000.50");
  await withdraw("100");
  await screen.findByText("ValidWithdrawBankError");
  expect(readWithdrawals()).toEqual([]);
});

test("sends nothing to a bank that the site has closed since the player chose it", async () => {
  // Builds a form without registered accounts, in which the player can enter a new account at one
  // of the named banks.
  const createFormWithBanks = (...names: string[]) => ({
    data: { user_bank_add_status: 1, banks: names.map((bank_name) => ({ bank_name })) },
  });
  office.responses["account/withdrawal"] = createFormWithBanks("BCA", "BNI");
  const page = openScreen();
  fireEvent.click(await screen.findByLabelText("newBank"));
  await chooseOption("Bank", "BCA");
  // The number is filled in as well, so that the closed bank is the only thing missing when the
  // form is submitted.
  fireEvent.change(screen.getByLabelText("BankAccountNumberFull"), { target: { value: "0812555666" } });
  page.unmount();
  // Waits until the form has been removed from the cache.
  await new Promise((resolve) => setTimeout(resolve, 20));
  office.responses["account/withdrawal"] = createFormWithBanks("BNI");
  openScreen();
  await screen.findByText("withdraw");
  await screen.findByText("1,000.50");
  await withdraw("100");
  await screen.findByText("Bank name wajib diisi.");
  expect(readWithdrawals()).toEqual([]);
});

// Neither response tells whether the withdrawal was made. The player is therefore sent to the
// history, and the balance is loaded again in case it has changed.
test.each([
  ["a web page", webPage()],
  ["a server error", withStatus(500, { exception: "ErrorException", message: "Server Error" })],
])("withdrawal, response is %s: refetches the balance and links to the history", async (_, result) => {
  office.responses["withdraw-submit"] = result;
  openScreen();
  await screen.findByText("withdraw");
  // Waits for the first balance request, so that the second one can be attributed to the
  // withdrawal.
  await waitFor(() => expect(office.requests("getBal")).toHaveLength(1));
  await withdraw("100");
  expect(await screen.findByText("We don't know whether this went through")).toBeTruthy();
  await waitFor(() => expect(office.requests("getBal")).toHaveLength(2));
  fireEvent.click(screen.getByText("MEMERIKSA"));
  await waitFor(() => expect(useNavigationState.getState().pageKey).toBe("History"));
  // The history has to open on money transactions and search at once.
  expect(useStatementType.getState()).toEqual({ type: money, searchOnOpen: true });
});

test("a refused withdrawal shows all validation errors; an amount above the balance isn't sent", async () => {
  const errors = { amount: ["Not on Sundays", "Not this much"], acc: ["Closed"] };
  office.responses["withdraw-submit"] = withStatus(422, { message: "Refused", errors });
  openScreen();
  await screen.findByText("1,000.50");
  // `fireEvent` returns false if a handler has prevented the default action, so Enter in the
  // amount field doesn't submit the form.
  expect(fireEvent.keyDown(screen.getByLabelText("Amount"), { key: "Enter" })).toBe(false);
  expect(await screen.findByText("Referral is not active yet")).toBeTruthy();
  // 1001 is above the balance of 1,000.50, so the form stops it without a request.
  await withdraw("1001");
  expect(await screen.findByText("WithdrawalAmountMoreThenWallet")).toBeTruthy();
  expect(readWithdrawals()).toEqual([]);
  // Amounts below the minimum are sent, because the back office checks the limits.
  await withdraw("49");
  for (const text of ["Refused", "Not on Sundays", "Not this much", "Closed"])
    expect(await screen.findByText(text)).toBeTruthy();
  // A refusal also resets the form, so the amount is empty again.
  await waitFor(() => expect(screen.getByLabelText("Amount")).toMatchObject({ value: "" }));
});

test("keeps the amount while the player adds a missing account, then withdraws to that account", async () => {
  // No `user_banks` here: the player has no account yet and has to add one first.
  office.responses["account/withdrawal"] = { data: { withdraw_token: "old", user_bank_add_status: 1 } };
  office.responses["add-user-bank"] = { m: "Added", data: [] };
  openScreen();
  fireEvent.change(await screen.findByLabelText("Amount"), { target: { value: "100" } });
  let respond = (_: unknown) => {};
  // Holds back the refetch that follows the new account, so that the test decides when and how it
  // ends.
  office.responses["account/withdrawal"] = () => new Promise((resolve) => (respond = resolve));
  // `registerAccount` resolves before the account lists have been refetched.
  await act(() =>
    registerAccount({ kind: "bank", provider: "BCA", holder: "Budi", number: "123" }, { onSent: () => {} }),
  );
  // Lets the refetch fail. The form is then hidden but stays mounted, which is why the amount of
  // 100 is still there after the retry.
  respond(webPage());
  office.responses["account/withdrawal"] = { data: { withdraw_token: "new", user_banks: [account] } };
  fireEvent.click(await screen.findByText("Retry"));
  fireEvent.click(await screen.findByText("OK"));
  await screen.findByText("BCA (123)");
  await waitFor(() => expect(findForm()?.inert).toBe(false));
  fireEvent.click(screen.getByText("withdraw"));
  // The amount was typed into the old form, but the account and the token have to come from the
  // new one.
  await waitFor(() =>
    expect(readWithdrawals()).toMatchObject([{ amount: "100", user_acc_id: "a", withdraw_token: "new" }]),
  );
});

test("after a withdrawal, no account is selected if there is now more than one", async () => {
  const bni = { provider_name: "BNI", acc_no: "456", id: "b", status: 1 };
  openScreen();
  await screen.findByText("BCA (123)");
  // Set after the first form has loaded, so only the refetch after the withdrawal returns two
  // accounts. With two, nothing may be preselected.
  office.responses["account/withdrawal"] = { data: { user_banks: [account, bni] } };
  office.responses["withdraw-submit"] = { s: "s", m: "On its way" };
  await withdraw("100");
  expect(await screen.findByText("PleaseSelectBank")).toBeTruthy();
  expect(screen.queryByText("BCA (123)")).toBeNull();
  await waitFor(() => expect(findForm()?.inert).toBe(false));
});
