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

let forms = 0;
const account = { provider_name: "BCA", acc_no: "123", id: "a", status: 1 };
const office = fakeBackOffice({
  getBal: { data: "1,000.50" },
  getRefWalletBal: { message: "Referral is not active yet" },
  checkWalletAmount: true,
  "account/withdrawal": () => ({
    data: {
      withdraw_token: `form ${++forms}`,
      user_banks: [account],
      min_wd: 50,
    },
  }),
});
const sent = () => office.requests("withdraw-submit").map(({ json }) => json);

const open = () =>
  show(
    <>
      <OpenDialogs />
      <WithdrawScreen />
    </>,
  );

beforeEach(() => {
  forms = 0;
  clearPlayer();
  startSession();
});

const form = () => screen.getByText("withdraw").closest("form");

const withdraw = async (amount: string) => {
  await waitFor(() => expect(form()?.inert).toBe(false));
  fireEvent.change(screen.getByLabelText("Amount"), { target: { value: amount } });
  fireEvent.click(screen.getByText("withdraw"));
};

test("one withdrawal goes out; a form that is opened meanwhile waits for its answer, and has a token of its own", async () => {
  let answer = (_: unknown) => {};
  office.answers["withdraw-submit"] = () => new Promise((resolve) => (answer = resolve));
  const first = open();
  await screen.findByText("withdraw");
  await withdraw("100");
  fireEvent.click(screen.getByText("withdraw"));
  await waitFor(() => expect(sent()).toHaveLength(1));
  first.unmount();
  await new Promise((resolve) => setTimeout(resolve, 20));

  open();
  await screen.findByText("stillSending");
  expect(forms).toBe(2);
  answer({ s: "s", m: "On its way" });
  expect(await screen.findByText("On its way")).toBeTruthy();
  expect(await screen.findByLabelText("Amount")).toMatchObject({ value: "" });

  await withdraw("60");
  await waitFor(() => expect(sent()).toHaveLength(2));
  expect(sent()).toMatchObject([
    { amount: "100", user_acc_id: "a", withdraw_token: "form 2" },
    { amount: "60", withdraw_token: `form ${forms}` },
  ]);
});

test("a half-filled withdrawal is there again after a look elsewhere, but neither once it is sent nor after a logout", async () => {
  office.answers.getRefWalletBal = { data: "500" };
  office.answers["withdraw-submit"] = { s: "s", m: "On its way" };
  const crypto = { ext_withdraw: "coin2pay", cryptoTokenList: { USDT: [{ Network: "TRC20" }] } };
  office.answers["account/withdrawal"] = { data: { user_banks: [account], ...crypto } };
  const filled = () => ({
    amount: screen.getByLabelText<HTMLInputElement>("Amount").value,
    referral: screen.getByLabelText<HTMLInputElement>("ReferralWallet").checked,
    address: screen.queryByLabelText<HTMLInputElement>("Wallet Address")?.value,
  });
  const empty = { amount: "", referral: false, address: undefined };
  let page = open();
  const leaveAndReturn = async () => {
    page.unmount();
    page = open();
    await screen.findByText("withdraw");
  };
  const type = (field: string, value: string) =>
    fireEvent.change(screen.getByLabelText(field), { target: { value } });

  await screen.findByText("500.00");
  fireEvent.click(screen.getByLabelText("ReferralWallet"));
  type("Amount", "100");
  fireEvent.click(screen.getByLabelText("Crypto Currency"));
  type("Wallet Address", "TR7");
  await leaveAndReturn();
  expect(filled()).toEqual({ amount: "100", referral: true, address: "TR7" });

  fireEvent.click(screen.getByLabelText("registed"));
  office.answers["withdraw-submit"] = { s: "f", m: "Not now" };
  fireEvent.click(screen.getByText("withdraw"));
  // Another try draws on the same wallet.
  await waitFor(() => expect(filled()).toEqual({ ...empty, referral: true }));
  await waitFor(() => expect(form()?.inert).toBe(false));
  type("Amount", "100");
  office.answers["withdraw-submit"] = { s: "s", m: "On its way" };
  fireEvent.click(screen.getByText("withdraw"));
  await waitFor(() => expect(filled()).toEqual(empty));
  await leaveAndReturn();
  expect(filled()).toEqual(empty);

  type("Amount", "50");
  act(() => {
    clearPlayer();
    startSession();
  });
  await leaveAndReturn();
  expect(filled()).toEqual(empty);
});

test.each([
  [9, "TR7"],
  [11, ""],
])("%i minutes after he left a half-filled withdrawal its address is %j", async (minutes, address) => {
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  const crypto = { ext_withdraw: "coin2pay", cryptoTokenList: { USDT: [{ Network: "TRC20" }] } };
  office.answers["account/withdrawal"] = { data: { user_banks: [account], ...crypto } };
  const page = open();
  fireEvent.click(await screen.findByLabelText("Crypto Currency"));
  fireEvent.change(screen.getByLabelText("Wallet Address"), { target: { value: "TR7" } });
  page.unmount();
  vi.setSystemTime(Date.now() + minutes * 60_000);
  open();
  fireEvent.click(await screen.findByLabelText("Crypto Currency"));
  expect(screen.getByLabelText("Wallet Address")).toHaveProperty("value", address);
});

const choose = async (field: string, entry: string) => {
  fireEvent.click(screen.getByRole("combobox", { name: field }));
  const option = await screen.findByRole("option", { name: entry });
  fireEvent.pointerDown(option);
  fireEvent.click(option);
};

test("if the site has closed the chosen account since, no money goes to the only one that is left", async () => {
  const bni = { provider_name: "BNI", acc_no: "456", id: "b", status: 1 };
  office.answers["account/withdrawal"] = { data: { user_banks: [account, bni] } };
  const page = open();
  await screen.findByText("withdraw");
  await choose("BankTranscationName", "BCA (123)");
  page.unmount();
  // The form that he left is forgotten a moment later.
  await new Promise((resolve) => setTimeout(resolve, 20));
  office.answers["account/withdrawal"] = { data: { user_banks: [bni] } };
  open();
  await screen.findByText("1,000.50");
  await withdraw("100");
  await screen.findByText("ValidWithdrawBankError");
  expect(sent()).toEqual([]);
});

test("no money goes to a bank that the site has closed since it was chosen", async () => {
  const banks = (...names: string[]) => ({
    data: { user_bank_add_status: 1, banks: names.map((bank_name) => ({ bank_name })) },
  });
  office.answers["account/withdrawal"] = banks("BCA", "BNI");
  const page = open();
  fireEvent.click(await screen.findByLabelText("newBank"));
  await choose("Bank", "BCA");
  fireEvent.change(screen.getByLabelText("BankAccountNumberFull"), { target: { value: "0812555666" } });
  page.unmount();
  // The form that he left is forgotten a moment later.
  await new Promise((resolve) => setTimeout(resolve, 20));
  office.answers["account/withdrawal"] = banks("BNI");
  open();
  await screen.findByText("withdraw");
  await screen.findByText("1,000.50");
  await withdraw("100");
  await screen.findByText("Bank name wajib diisi.");
  expect(sent()).toEqual([]);
});

test.each([
  ["an answer that nobody can read", webPage()],
  ["a crash", withStatus(500, { exception: "ErrorException", message: "Server Error" })],
])(
  "after %s nobody says that it failed: the history tells, and the balance is asked anew",
  async (_, answer) => {
    office.answers["withdraw-submit"] = answer;
    open();
    await screen.findByText("withdraw");
    await waitFor(() => expect(office.requests("getBal")).toHaveLength(1));
    await withdraw("100");
    expect(await screen.findByText("We don't know whether this went through")).toBeTruthy();
    await waitFor(() => expect(office.requests("getBal")).toHaveLength(2));
    fireEvent.click(screen.getByText("MEMERIKSA"));
    await waitFor(() => expect(useNavigationState.getState().pageKey).toBe("History"));
    expect(useStatementType.getState()).toEqual({ type: money, foundAtOnce: true });
  },
);

test("a refusal tells everything that the site has against it; what is too much isn't sent", async () => {
  const errors = { amount: ["Not on Sundays", "Not this much"], acc: ["Closed"] };
  office.answers["withdraw-submit"] = withStatus(422, { message: "Refused", errors });
  open();
  await screen.findByText("1,000.50");
  expect(fireEvent.keyDown(screen.getByLabelText("Amount"), { key: "Enter" })).toBe(false);
  expect(await screen.findByText("Referral is not active yet")).toBeTruthy();
  await withdraw("1001");
  expect(await screen.findByText("WithdrawalAmountMoreThenWallet")).toBeTruthy();
  expect(sent()).toEqual([]);
  // Below the least amount: the site decides.
  await withdraw("49");
  for (const text of ["Refused", "Not on Sundays", "Not this much", "Closed"])
    expect(await screen.findByText(text)).toBeTruthy();
  await waitFor(() => expect(screen.getByLabelText("Amount")).toMatchObject({ value: "" }));
});

test("the amount stays while the account is added that was lacking; then it is the one that is paid out to", async () => {
  office.answers["account/withdrawal"] = { data: { withdraw_token: "old", user_bank_add_status: 1 } };
  office.answers["add-user-bank"] = { m: "Added", data: [] };
  open();
  fireEvent.change(await screen.findByLabelText("Amount"), { target: { value: "100" } });
  let answer = (_: unknown) => {};
  office.answers["account/withdrawal"] = () => new Promise((resolve) => (answer = resolve));
  // Adding the account is over before the lists have come.
  await act(() =>
    registerAccount({ kind: "bank", provider: "BCA", holder: "Budi", number: "123" }, { onSent: () => {} }),
  );
  answer(webPage());
  office.answers["account/withdrawal"] = { data: { withdraw_token: "new", user_banks: [account] } };
  fireEvent.click(await screen.findByText("Retry"));
  fireEvent.click(await screen.findByText("OK"));
  await screen.findByText("BCA (123)");
  await waitFor(() => expect(form()?.inert).toBe(false));
  fireEvent.click(screen.getByText("withdraw"));
  await waitFor(() =>
    expect(sent()).toMatchObject([{ amount: "100", user_acc_id: "a", withdraw_token: "new" }]),
  );
});

test("after a payout to a new account nobody has chosen where the next one goes", async () => {
  const bni = { provider_name: "BNI", acc_no: "456", id: "b", status: 1 };
  open();
  await screen.findByText("BCA (123)");
  office.answers["account/withdrawal"] = { data: { user_banks: [account, bni] } };
  office.answers["withdraw-submit"] = { s: "s", m: "On its way" };
  await withdraw("100");
  expect(await screen.findByText("PleaseSelectBank")).toBeTruthy();
  expect(screen.queryByText("BCA (123)")).toBeNull();
  await waitFor(() => expect(form()?.inert).toBe(false));
});
