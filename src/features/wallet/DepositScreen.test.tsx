import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { OpenDialogs } from "~/controls/dialogs/OpenDialogs";
import { useDrafts } from "~/controls/fields/drafts";
import { queryClient } from "~/core/api/queryClient";
import { closeMenus, openAccountPanel } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { clearPlayer, startSession } from "~/core/session";
import { refetchLater } from "~/money/delayedRefetch";
import type { HttpRequest } from "~/platform/http";
import { pickPicture } from "~/platform/pictures";
import { writePreference } from "~/platform/preferences";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { DepositScreen } from "./DepositScreen";

vi.mock("~/platform/pictures", { spy: true });
vi.mock("~/money/delayedRefetch", { spy: true });

const account = (id: string) => ({
  bank_name: id,
  setting: { id, acc_no: `${id}-number`, min_deposit: "10" },
});
const form = {
  deposit_token: "T1",
  userBanks: [{ _id: "own1", method: 5, provider_name: "BNI", acc_no: "123456" }],
};
const office = fakeBackOffice({
  "account/deposit": {
    data: { sequence: { bank_manual: 1 }, site_bank_list: [account("Alpha"), account("Beta")] },
  },
  "": { data: form },
  bank_details: ({ form }: HttpRequest) => detailsOf(String(form?.select_name)),
  "deposit-promo-details": { data: {} },
  getTransStatus: { data: { status: false } },
  getBal: { data: "1,000.00" },
});
const detailsOf = (id: string) => ({ data: { type: "5", detailsArray: account(id) } });

const open = () =>
  show(
    <>
      <DepositScreen />
      <OpenDialogs />
    </>,
  );

beforeEach(() => {
  clearPlayer();
  startSession();
});

const fillIn = async () => {
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  fireEvent.change(await screen.findByLabelText("DepositAmount"), { target: { value: "100" } });
  fireEvent.click(screen.getByRole("checkbox"));
};
const deposit = () => fireEvent.click(screen.getByRole("button", { name: "Deposit" }));

const payTo = async (name: string) => {
  fireEvent.click(screen.getByRole("combobox", { name: "payTo" }));
  const account = await screen.findByRole("option", { name });
  fireEvent.pointerDown(account);
  fireEvent.click(account);
};

/** The phone throws the page away: only the tab remembers something. */
const losePage = (page: ReturnType<typeof open>) => {
  page.unmount();
  useDrafts.setState({}, true);
};

test("of two accounts tapped in quick succession the second stays, whichever answers first", async () => {
  let answerFirst = (_: unknown) => {};
  office.answers.bank_details = ({ form }: HttpRequest) =>
    form?.select_name === "Alpha" ? new Promise((resolve) => (answerFirst = resolve)) : detailsOf("Beta");
  open();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  fireEvent.click(screen.getByRole("button", { name: "Beta" }));
  await screen.findByText("Beta-number");
  answerFirst(detailsOf("Alpha"));
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(screen.queryByText("Alpha-number")).toBeNull();
});

test("the end of a session asks by POST for nothing more", async () => {
  open();
  await fillIn();
  act(clearPlayer);
  expect(queryClient.isFetching({ queryKey: ["bank_details"] })).toBe(0);
  expect(queryClient.isFetching({ queryKey: ["deposit-promo-details"] })).toBe(0);
});

test("while a deposit is under way no form asks for another token; the next one opens with its own", async () => {
  let answer = (_: unknown) => {};
  let tokens = 0;
  office.answers[""] = () => ({ data: { ...form, deposit_token: `T${++tokens}` } });
  office.answers.deposits_store = () => new Promise((resolve) => (answer = resolve));
  const first = open();
  await fillIn();
  deposit();
  deposit();
  await waitFor(() => expect(office.requests("deposits_store")).toHaveLength(1));
  // If the page is lost now, the deposit mustn't come back with it: it would go out twice.
  expect(sessionStorage).toHaveLength(0);
  first.unmount();

  open();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  await screen.findByText("stillSending");
  // The form's own, and that of the tap that has sent it.
  expect(tokens).toBe(2);
  // The next form doesn't wait for the balance.
  let tellBalance = (_: unknown) => {};
  office.answers.getBal = () => new Promise((resolve) => (tellBalance = resolve));
  answer({ data: "ok" });
  await screen.findByText(/^Successfully deposit/);
  expect(office.requests("deposits_store").map(({ form }) => form)).toMatchObject([
    { deposite_amount: "100", bank_name: "Alpha", bank_user_id: "own1", deposit_token: "T2" },
  ]);

  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  fireEvent.change(await screen.findByLabelText("DepositAmount"), { target: { value: "200" } });
  fireEvent.click(await screen.findByRole("checkbox"));
  tellBalance({ data: "1" });
  deposit();
  await waitFor(() => expect(office.requests("deposits_store")).toHaveLength(2));
  expect(office.requests("deposits_store")[1]?.form).toMatchObject({ deposit_token: "T4" });
});

test.each([
  ["once his phone has thrown the page away", () => {}, "100"],
  ["but not after he went back", () => fireEvent.click(screen.getByRole("button", { name: "Back" })), ""],
  ["but not after the back key", () => fireEvent.keyDown(document.body, { key: "Escape" }), ""],
  ["but not after he has logged out", () => [clearPlayer(), startSession()], ""],
  ["but not for another player", () => writePreference("loginUserName", "another"), ""],
])("what a player has typed is there again when he opens the form, %s", async (_, happens, amount) => {
  const lost = open();
  await fillIn();
  happens();
  losePage(lost);
  open();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  expect(await screen.findByLabelText("DepositAmount")).toHaveProperty("value", amount);
});

test("whoever had to begin anew after a look at his bank hears that the account has changed meanwhile", async () => {
  const lost = open();
  await fillIn();
  losePage(lost);
  const setting = { id: "Alpha", acc_no: "new-number" };
  office.answers.bank_details = { data: { type: "5", detailsArray: { setting } } };
  open();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  await screen.findByText("accountChanged");
  expect(screen.getByLabelText("DepositAmount")).toHaveProperty("value", "100");
});

test("the greeting waits for its picture, and while a form or a menu has opened meanwhile", async () => {
  let come = () => {};
  HTMLImageElement.prototype.decode = () => new Promise((resolve) => (come = resolve));
  const ways = { sequence: { bank_manual: 1 }, site_bank_list: [account("Alpha")] };
  const popup_banner = { image: "https://site.example/bonus.png" };
  office.answers["account/deposit"] = { data: { ...ways, popup_banner } };
  open();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  await screen.findByLabelText("DepositAmount");
  await act(async () => come());
  fireEvent.click(screen.getByRole("button", { name: "Back" }));
  act(openAccountPanel);
  await act(async () => come());
  expect(useDialogs.getState().dialogs).toEqual([]);
  act(closeMenus);
  await act(async () => come());
  fireEvent.click(await screen.findByRole("button", { name: "Close" }));
  await waitFor(() => expect(useDialogs.getState().dialogs).toEqual([]));
});

test("a deposit waits until the receipt that was picked is there", async () => {
  let finish = (_: File) => {};
  vi.mocked(pickPicture).mockReturnValue(new Promise((resolve) => (finish = resolve)));
  open();
  await fillIn();
  fireEvent.click(screen.getByText("Gallery"));
  deposit();
  finish(new File(["paid"], "receipt.jpg"));
  await screen.findByAltText("receipt.jpg");
  deposit();
  await waitFor(() => expect(office.requests("deposits_store")).toHaveLength(1));
  expect(office.requests("deposits_store")[0]?.form).toHaveProperty("receipt.name", "receipt.jpg");
});

test.each([
  ["an answer that can't be read", webPage()],
  ["a crash", withStatus(500, { exception: "ErrorException", message: "Server Error" })],
])("%s says that nobody knows, leads to where the truth stands and asks anew", async (_, answer) => {
  office.answers.deposits_store = answer;
  open();
  await fillIn();
  office.forget();
  deposit();
  await screen.findByText("We don't know whether this went through");
  await screen.findByText("MEMERIKSA");
  expect(refetchLater).toHaveBeenCalled();
  await waitFor(() => expect(useNavigationState.getState().pageKey).toBe("Transfer"));
  await waitFor(() => expect(office.asked()).toEqual(expect.arrayContaining(["getTransStatus", "deposit"])));
});

test("a refusal tells all that the site says, and the cards are back", async () => {
  const errors = { deposite_amount: ["Too much"], receipt: ["No picture"] };
  office.answers.deposits_store = { s: "s", message: "The given data was invalid.", errors };
  open();
  await fillIn();
  deposit();
  await screen.findByText("The given data was invalid.");
  expect(screen.getAllByRole("listitem").map(({ textContent }) => textContent)).toEqual([
    "Too much",
    "No picture",
  ]);
  expect(screen.queryByLabelText("DepositAmount")).toBeNull();
});

test("what was typed goes along to another account, and nothing that was left there before joins it", async () => {
  const left = open();
  fireEvent.click(await screen.findByRole("button", { name: "Beta" }));
  fireEvent.change(await screen.findByLabelText("ReferenceNumber"), { target: { value: "of Beta" } });
  left.unmount();
  open();
  await fillIn();
  await payTo("Beta");
  await screen.findByText("Beta-number");
  expect(screen.getByLabelText("DepositAmount")).toHaveProperty("value", "100");
  expect(screen.getByLabelText("ReferenceNumber")).toHaveProperty("value", "");
  office.forget();
  deposit();
  // The site may have closed the first one meanwhile: its form brings no token any more.
  await waitFor(() => expect(office.requests("provider=Beta")).toHaveLength(1));
});

test("nothing is sent to an account that isn't known by now", async () => {
  open();
  await fillIn();
  office.answers.bank_details = withStatus(500, { message: "Not now" });
  await payTo("Beta");
  await screen.findByText("Not now");
  deposit();
  await screen.findByText("ValidDepositBankError");
  expect(office.requests("deposits_store")).toEqual([]);
});

describe("a player who comes back to the form from his bank", () => {
  const renumbered = { ...account("Alpha"), setting: { id: "Alpha", acc_no: "new-number" } };
  const without = { data: { sequence: { bank_manual: 1 }, site_bank_list: [account("Beta")] } };

  const comeBack = async (minutes: number) => {
    vi.setSystemTime(Date.now() + minutes * 60_000);
    await act(async () => void window.dispatchEvent(new Event("visibilitychange")));
  };
  beforeEach(() => void vi.useFakeTimers({ toFake: ["Date"] }));
  afterEach(() => void vi.useRealTimers());

  test("hears of a new number, and can't copy the old one meanwhile; what he typed stays", async () => {
    open();
    await fillIn();
    // The list also tells when the chosen account is tapped again, though nothing changes.
    await payTo("Alpha");
    office.forget();
    await comeBack(0.5);
    expect(office.requests("bank_details")).toEqual([]);
    let answer = (_: unknown) => {};
    const deadLine = () => Promise.reject(new TypeError());
    const late = () => new Promise((resolve) => (answer = resolve));
    office.answers.bank_details = () => (office.requests("bank_details").length === 1 ? deadLine() : late());
    await comeBack(5);
    await waitFor(() => expect(office.requests("bank_details")).toHaveLength(2));
    expect(screen.getByText("Alpha-number").closest("[inert]")).toBeTruthy();
    expect(screen.getByRole("button", { name: "Deposit" })).toHaveProperty("disabled", true);
    answer({ data: { type: "5", detailsArray: renumbered } });
    await screen.findByText("accountChanged");
    expect(screen.getByText("new-number").closest("[inert]")).toBeNull();
    expect(screen.getByLabelText<HTMLInputElement>("DepositAmount").value).toBe("100");
  });

  test.each([
    ["it is listed no more", { "account/deposit": without }, "accountClosed"],
    [
      "it is offline",
      { bank_details: { data: { detailsArray: { setting: { status: 2 } } } } },
      "offlineBankError",
    ],
    ["nobody can tell", { bank_details: withStatus(500, { message: "Not now" }) }, "Not now"],
    [
      "there is no connection",
      { bank_details: () => Promise.reject(new TypeError()) },
      "Please check your network connectivity and try again",
    ],
  ])("sends nothing to his account while %s", async (_, answers, told) => {
    open();
    await fillIn();
    Object.assign(office.answers, answers);
    await comeBack(5);
    await screen.findByText(told);
    expect(screen.queryByText("Alpha-number")).toBeNull();
    const wayOut = screen.queryByText("Cancel") ?? screen.queryByText("OK");
    if (wayOut) fireEvent.click(wayOut);
    fireEvent.click(await screen.findByRole("button", { name: "Deposit" }));
    await screen.findByText("ValidDepositBankError");
    expect(office.requests("deposits_store")).toEqual([]);
  });
});

test("a list that doesn't come holds no form up, and tells late that the account is closed", async () => {
  open();
  await screen.findByRole("button", { name: "Alpha" });
  vi.useFakeTimers({ toFake: ["Date", "setTimeout"], shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  vi.setSystemTime(Date.now() + 60_000);
  let answer = (_: unknown) => {};
  office.answers["account/deposit"] = () => new Promise((resolve) => (answer = resolve));
  fireEvent.click(screen.getByRole("button", { name: "Alpha" }));
  await act(() => vi.advanceTimersByTimeAsync(5_000));
  await screen.findByText("Alpha-number");
  const without = { data: { sequence: { bank_manual: 1 }, site_bank_list: [account("Beta")] } };
  office.answers["account/deposit"] = without;
  answer(without);
  await screen.findByText("accountClosed");
});

test("an account without details holds as the list has it by now; a closed one opens no form", async () => {
  office.answers.bank_details = {};
  open();
  const [alpha, beta] = [await screen.findByText("Alpha"), screen.getByText("Beta")];
  office.answers["account/deposit"] = {
    data: {
      sequence: { bank_manual: 1 },
      site_bank_list: [{ ...account("Beta"), setting: { id: "Beta", acc_no: "new-number" } }],
    },
  };
  fireEvent.click(alpha);
  await screen.findByText("accountClosed");
  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  await waitFor(() => expect(screen.queryByRole("button", { name: "Alpha" })).toBeNull());
  fireEvent.click(beta);
  await screen.findByText("new-number");
});

test("while the form can't be asked anew nothing is sent, and the way back is open", async () => {
  open();
  await fillIn();
  office.answers[""] = withStatus(500, { message: "Not now" });
  await act(() => queryClient.invalidateQueries({ queryKey: ["account/load_deposit_form"] }));
  await screen.findByText("Not now");
  deposit();
  fireEvent.click(screen.getByRole("button", { name: "Back" }));
  expect(screen.queryByLabelText("DepositAmount")).toBeNull();
  await waitFor(() => expect(useDialogs.getState().dialogs).toHaveLength(1));
  expect(office.requests("deposits_store")).toEqual([]);
});

test.each([
  ["says so", { data: { trx_id: 7, status: false } }],
  ["has no data", { s: "s" }],
])("the card of a deposit that waited goes when the site %s", async (_, answer) => {
  office.answers.getTransStatus = { data: { trx_id: 7, amount: "1,500.00", status: true } };
  open();
  await screen.findByText("7");
  office.answers.getTransStatus = answer;
  fireEvent.click(screen.getByRole("button", { name: "refresh" }));
  await waitFor(() => expect(screen.queryByText("7")).toBeNull());
});
