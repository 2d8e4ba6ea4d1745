/*
 * Runs the deposit screen against a fake back office and checks both what the player sees and
 * which requests are sent. Replies come from `office.responses`, and a test steers the screen by
 * replacing an entry before or after it opens. Replies that a test wants to hold back are promises
 * whose resolver it keeps in a variable. The small helpers open the screen, fill in the form for
 * Alpha, submit it or switch accounts. Drafts, the session and the query cache live outside the
 * rendered tree, so unmounting the screen doesn't clear them by itself.
 */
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

// With `spy: true`, the real functions keep running and their calls are recorded. One test
// replaces the result of `pickPicture`, another checks that `refetchLater` was called.
vi.mock("~/platform/pictures", { spy: true });
vi.mock("~/money/delayedRefetch", { spy: true });

/**
 * The account number is derived from the id: "Alpha" gets "Alpha-number". Tests search for that
 * text to tell which account's form is open.
 */
const createAccount = (id: string) => ({
  bank_name: id,
  setting: { id, acc_no: `${id}-number`, min_deposit: "10" },
});
/**
 * The player has a single bank account, `own1`. The tests expect this id as `bank_user_id` in a
 * sent deposit.
 */
const form = {
  deposit_token: "T1",
  userBanks: [{ _id: "own1", method: 5, provider_name: "BNI", acc_no: "123456" }],
};
const office = fakeBackOffice({
  "account/deposit": {
    data: { sequence: { bank_manual: 1 }, site_bank_list: [createAccount("Alpha"), createAccount("Beta")] },
  },
  "": { data: form },
  // A function, so that the reply follows the requested `select_name`. It can mention
  // `createDetails`, which is defined further down, because its body runs after the module has
  // loaded.
  bank_details: ({ form }: HttpRequest) => createDetails(String(form?.select_name)),
  "deposit-promo-details": { data: {} },
  getTransStatus: { data: { status: false } },
  getBal: { data: "1,000.00" },
});
/**
 * Details repeat the account from the list, so both sources agree unless a test changes one of
 * them.
 */
const createDetails = (id: string) => ({ data: { type: "5", detailsArray: createAccount(id) } });

/**
 * `OpenDialogs` is rendered beside the screen, so that messages and their buttons can be found and
 * pressed like the rest of the page.
 */
const openScreen = () =>
  show(
    <>
      <DepositScreen />
      <OpenDialogs />
    </>,
  );

beforeEach(() => {
  // Clearing has to come first. In the opposite order it would end the session that was just
  // started.
  clearPlayer();
  startSession();
});

/**
 * Leaves a form for Alpha with an amount of 100 and the checkbox ticked, ready to be submitted.
 * The `findBy` queries wait for the list and then for the form, so no test has to wait for them
 * itself.
 */
const fillInForm = async () => {
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  fireEvent.change(await screen.findByLabelText("DepositAmount"), { target: { value: "100" } });
  fireEvent.click(screen.getByRole("checkbox"));
};
/**
 * Returns right after the tap, without waiting for a request. Callers wait for the effect they
 * expect.
 */
const submitDeposit = () => fireEvent.click(screen.getByRole("button", { name: "Deposit" }));

/**
 * The option gets `pointerDown` before `click`, in the order of a real tap. The function doesn't
 * wait for the details of the new account.
 */
const chooseSiteAccount = async (name: string) => {
  fireEvent.click(screen.getByRole("combobox", { name: "payTo" }));
  const account = await screen.findByRole("option", { name });
  fireEvent.pointerDown(account);
  fireEvent.click(account);
};

/** Simulates a phone that discards the page: only `sessionStorage` remains. */
const discardPage = (page: ReturnType<typeof openScreen>) => {
  page.unmount();
  // `true` replaces the whole state. Without it, the empty object would be merged in and change
  // nothing, and a draft left in memory would look like one restored from `sessionStorage`.
  useDrafts.setState({}, true);
};

test("after quick taps on two accounts, opens the second one, even if the first response arrives last", async () => {
  // Receives the real resolver when the request for Alpha arrives. Until then, calling it does
  // nothing.
  let respondFirst = (_: unknown) => {};
  office.responses.bank_details = ({ form }: HttpRequest) =>
    form?.select_name === "Alpha"
      ? new Promise((resolve) => (respondFirst = resolve))
      : createDetails("Beta");
  openScreen();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  fireEvent.click(screen.getByRole("button", { name: "Beta" }));
  await screen.findByText("Beta-number");
  respondFirst(createDetails("Alpha"));
  // Gives the late response time to take effect. Without the pause, the check for a missing
  // "Alpha-number" would pass before the screen could react.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(screen.queryByText("Alpha-number")).toBeNull();
});

test("doesn't refetch account details and promotions when the session ends", async () => {
  openScreen();
  await fillInForm();
  act(clearPlayer);
  // Checked directly after the logout, while a refetch caused by it would still be running and be
  // counted.
  expect(queryClient.isFetching({ queryKey: ["bank_details"] })).toBe(0);
  expect(queryClient.isFetching({ queryKey: ["deposit-promo-details"] })).toBe(0);
});

test("a form that opens while a deposit is being sent waits for the response before requesting a new token", async () => {
  let respond = (_: unknown) => {};
  let tokens = 0;
  // Numbers the tokens in the order of the requests, so the token in a sent deposit tells how many
  // were requested before it.
  office.responses[""] = () => ({ data: { ...form, deposit_token: `T${++tokens}` } });
  office.responses.deposits_store = () => new Promise((resolve) => (respond = resolve));
  const first = openScreen();
  await fillInForm();
  submitDeposit();
  // The second tap must not send another deposit. The count of 1 below proves that.
  submitDeposit();
  await waitFor(() => expect(office.requests("deposits_store")).toHaveLength(1));
  // No draft may be stored during the request. After a reload, the draft would be restored, and the player might send
  // the same deposit again.
  expect(sessionStorage).toHaveLength(0);
  // The form goes away while its request is still open. The outcome has to be reported all the
  // same, on the screen that opens next.
  first.unmount();

  openScreen();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  await screen.findByText("stillSending");
  // The first form has requested two tokens, on opening and on submit. The second form hasn't requested a token yet.
  expect(tokens).toBe(2);
  // The next form opens even if the balance is still loading.
  let sendBalance = (_: unknown) => {};
  // Holds back the balance until the second form is filled in, so a form that waited for it would
  // never appear and the test would fail.
  office.responses.getBal = () => new Promise((resolve) => (sendBalance = resolve));
  respond({ data: "ok" });
  await screen.findByText(/^Successfully deposit/);
  expect(office.requests("deposits_store").map(({ form }) => form)).toMatchObject([
    { deposite_amount: "100", bank_name: "Alpha", bank_user_id: "own1", deposit_token: "T2" },
  ]);

  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  fireEvent.change(await screen.findByLabelText("DepositAmount"), { target: { value: "200" } });
  fireEvent.click(await screen.findByRole("checkbox"));
  // The balance arrives just before the second deposit is submitted, so it can't have been needed
  // to open or fill in the form.
  sendBalance({ data: "1" });
  submitDeposit();
  await waitFor(() => expect(office.requests("deposits_store")).toHaveLength(2));
  // The first form used T1 and T2. That leaves T3 for the opening of the second form and T4 for
  // its submit, so an expected T4 shows that submitting fetches a new token.
  expect(office.requests("deposits_store")[1]?.form).toMatchObject({ deposit_token: "T4" });
});

// The function in each row runs after the form is filled in and before the page is discarded. Only
// the first row, which does nothing in between, expects the 100 back.
test.each([
  ["is restored", () => {}, "100"],
  [
    "isn't restored after a tap on Back",
    () => fireEvent.click(screen.getByRole("button", { name: "Back" })),
    "",
  ],
  ["isn't restored after the back key", () => fireEvent.keyDown(document.body, { key: "Escape" }), ""],
  ["isn't restored after a logout", () => [clearPlayer(), startSession()], ""],
  ["isn't restored for another player", () => writePreference("loginUserName", "another"), ""],
])("after the browser has discarded the page, the entered amount %s", async (_, beforeReload, amount) => {
  const lost = openScreen();
  await fillInForm();
  beforeReload();
  discardPage(lost);
  openScreen();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  expect(await screen.findByLabelText("DepositAmount")).toHaveProperty("value", amount);
});

test("after the browser has discarded the page, warns if the account has changed in the meantime", async () => {
  const lost = openScreen();
  await fillInForm();
  discardPage(lost);
  // Only the details change, while the list still has "Alpha-number". The amount was entered when
  // the old number was shown, so it comes back together with a warning.
  const setting = { id: "Alpha", acc_no: "new-number" };
  office.responses.bank_details = { data: { type: "5", detailsArray: { setting } } };
  openScreen();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  await screen.findByText("accountChanged");
  expect(screen.getByLabelText("DepositAmount")).toHaveProperty("value", "100");
});

test("the welcome pop-up opens when its image has loaded and no form or menu is open", async () => {
  let finishImage = () => {};
  // Loading ends only when the test calls `finishImage`. Each call of `decode` stores a new
  // resolver, so `finishImage` always ends the latest preload.
  HTMLImageElement.prototype.decode = () => new Promise((resolve) => (finishImage = resolve));
  const methods = { sequence: { bank_manual: 1 }, site_bank_list: [createAccount("Alpha")] };
  const popup_banner = { image: "https://site.example/bonus.png" };
  office.responses["account/deposit"] = { data: { ...methods, popup_banner } };
  openScreen();
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  await screen.findByLabelText("DepositAmount");
  // The image is ready while the form is open, so the pop-up has to stay away.
  await act(async () => finishImage());
  fireEvent.click(screen.getByRole("button", { name: "Back" }));
  // Going back allows a new preload, and the opened panel cancels it again. Finishing the image
  // now must still leave the list of dialogs empty.
  act(openAccountPanel);
  await act(async () => finishImage());
  expect(useDialogs.getState().dialogs).toEqual([]);
  // With the menu closed, nothing blocks the pop-up any more. The next finished image opens it.
  act(closeMenus);
  await act(async () => finishImage());
  fireEvent.click(await screen.findByRole("button", { name: "Close" }));
  await waitFor(() => expect(useDialogs.getState().dialogs).toEqual([]));
});

test("a deposit can't be sent while the chosen receipt is still loading", async () => {
  let finishPicking = (_: File) => {};
  // Keeps the picture in its loading state until the test hands over a file.
  vi.mocked(pickPicture).mockReturnValue(new Promise((resolve) => (finishPicking = resolve)));
  openScreen();
  await fillInForm();
  fireEvent.click(screen.getByText("Gallery"));
  // This tap must send nothing. Otherwise the first recorded request would lack the receipt that
  // is checked at the end.
  submitDeposit();
  finishPicking(new File(["paid"], "receipt.jpg"));
  await screen.findByAltText("receipt.jpg");
  submitDeposit();
  await waitFor(() => expect(office.requests("deposits_store")).toHaveLength(1));
  expect(office.requests("deposits_store")[0]?.form).toHaveProperty("receipt.name", "receipt.jpg");
});

// Neither response says whether the site has accepted the deposit, so the player must be told
// neither that it succeeded nor that it failed.
test.each([
  ["a web page", webPage()],
  ["a server error", withStatus(500, { exception: "ErrorException", message: "Server Error" })],
])("deposit, response is %s: reports an unknown outcome and refetches deposits", async (_, response) => {
  office.responses.deposits_store = response;
  openScreen();
  await fillInForm();
  // Drops the requests made while the form was opening, so the paths checked below can only come
  // from after the submit.
  office.clearRequests();
  submitDeposit();
  await screen.findByText("We don't know whether this went through");
  await screen.findByText("MEMERIKSA");
  expect(refetchLater).toHaveBeenCalled();
  await waitFor(() => expect(useNavigationState.getState().pageKey).toBe("Transfer"));
  await waitFor(() =>
    expect(office.requestedPaths()).toEqual(expect.arrayContaining(["getTransStatus", "deposit"])),
  );
});

test("a refused deposit shows all validation errors and returns to the list of deposit methods", async () => {
  // Errors are grouped by field, with a list of messages for each. The screen is expected to show
  // them as one flat list in the same order.
  const errors = { deposite_amount: ["Too much"], receipt: ["No picture"] };
  office.responses.deposits_store = { s: "s", message: "The given data was invalid.", errors };
  openScreen();
  await fillInForm();
  submitDeposit();
  await screen.findByText("The given data was invalid.");
  expect(screen.getAllByRole("listitem").map(({ textContent }) => textContent)).toEqual([
    "Too much",
    "No picture",
  ]);
  expect(screen.queryByLabelText("DepositAmount")).toBeNull();
});

test("choosing another account keeps the entered values and discards old drafts of that account", async () => {
  const left = openScreen();
  fireEvent.click(await screen.findByRole("button", { name: "Beta" }));
  fireEvent.change(await screen.findByLabelText("ReferenceNumber"), { target: { value: "of Beta" } });
  // Unmounting without a tap on Back leaves a draft for Beta with the reference "of Beta".
  // Switching to Beta later must not bring that text back.
  left.unmount();
  openScreen();
  await fillInForm();
  await chooseSiteAccount("Beta");
  await screen.findByText("Beta-number");
  expect(screen.getByLabelText("DepositAmount")).toHaveProperty("value", "100");
  expect(screen.getByLabelText("ReferenceNumber")).toHaveProperty("value", "");
  // The form for Beta may already have requested a token. Clearing the record makes sure that the
  // one counted below belongs to the submit.
  office.clearRequests();
  submitDeposit();
  // The token has to come from the form for Beta, because the site may have closed Alpha in the meantime.
  await waitFor(() => expect(office.requests("provider=Beta")).toHaveLength(1));
});

test("sends nothing if the details of the chosen account can't be loaded", async () => {
  openScreen();
  await fillInForm();
  // Replaced only after Alpha's form has loaded, so the failure hits the switch to Beta and not
  // the opening of the form.
  office.responses.bank_details = withStatus(500, { message: "Not now" });
  await chooseSiteAccount("Beta");
  await screen.findByText("Not now");
  submitDeposit();
  await screen.findByText("ValidDepositBankError");
  expect(office.requests("deposits_store")).toEqual([]);
});

describe("when the player returns to an open form", () => {
  // Same id, different number: the site has changed the account rather than removed it.
  const changedAccount = { ...createAccount("Alpha"), setting: { id: "Alpha", acc_no: "new-number" } };
  const without = { data: { sequence: { bank_manual: 1 }, site_bank_list: [createAccount("Beta")] } };

  // Moves the clock forward and reports a visibility change, as if the player had come back to the
  // tab after that time.
  const returnAfter = async (minutes: number) => {
    vi.setSystemTime(Date.now() + minutes * 60_000);
    await act(async () => void window.dispatchEvent(new Event("visibilitychange")));
  };
  // Only `Date` is faked. Real timers keep running, because `findBy` and `waitFor` need them for
  // polling.
  beforeEach(() => void vi.useFakeTimers({ toFake: ["Date"] }));
  afterEach(() => void vi.useRealTimers());

  test("warns about a changed account number, disables the old one and keeps the amount", async () => {
    openScreen();
    await fillInForm();
    // `Select` also reports a change if the player chooses the current account again.
    await chooseSiteAccount("Alpha");
    // The counts below have to start at zero, since the faked response depends on how many
    // requests were recorded.
    office.clearRequests();
    await returnAfter(0.5);
    // After half a minute, the details still count as fresh. Five more minutes make the form check
    // them again.
    expect(office.requests("bank_details")).toEqual([]);
    let respond = (_: unknown) => {};
    const failWithoutResponse = () => Promise.reject(new TypeError());
    const waitForResponse = () => new Promise((resolve) => (respond = resolve));
    // The count includes the current request. Request 1 fails like a lost connection, and request
    // 2 waits for `respond`, so a total of 2 proves that the form tried again by itself.
    office.responses.bank_details = () =>
      office.requests("bank_details").length === 1 ? failWithoutResponse() : waitForResponse();
    await returnAfter(5);
    await waitFor(() => expect(office.requests("bank_details")).toHaveLength(2));
    // While the check is running, the old number stays visible but sits in an inert part of the
    // page, and nothing can be sent.
    expect(screen.getByText("Alpha-number").closest("[inert]")).toBeTruthy();
    expect(screen.getByRole("button", { name: "Deposit" })).toHaveProperty("disabled", true);
    respond({ data: { type: "5", detailsArray: changedAccount } });
    await screen.findByText("accountChanged");
    expect(screen.getByText("new-number").closest("[inert]")).toBeNull();
    expect(screen.getByLabelText<HTMLInputElement>("DepositAmount").value).toBe("100");
  });

  // Each row names the situation, the responses that replace the defaults once the form is filled
  // in, and the message the player should see.
  test.each([
    ["is no longer listed", { "account/deposit": without }, "accountClosed"],
    [
      "is offline",
      { bank_details: { data: { detailsArray: { setting: { status: 2 } } } } },
      "offlineBankError",
    ],
    ["can't be loaded", { bank_details: withStatus(500, { message: "Not now" }) }, "Not now"],
    [
      "can't be loaded because the connection is lost",
      { bank_details: () => Promise.reject(new TypeError()) },
      "Please check your network connectivity and try again",
    ],
  ])("sends nothing to an account that %s", async (_, responses, expectedMessage) => {
    openScreen();
    await fillInForm();
    Object.assign(office.responses, responses);
    await returnAfter(5);
    await screen.findByText(expectedMessage);
    expect(screen.queryByText("Alpha-number")).toBeNull();
    // Some of these messages appear in a dialog and some may not. If there is a dialog, it is
    // closed first, with Cancel preferred to OK, so that the tap on Deposit reaches the form.
    const dialogButton = screen.queryByText("Cancel") ?? screen.queryByText("OK");
    if (dialogButton) fireEvent.click(dialogButton);
    fireEvent.click(await screen.findByRole("button", { name: "Deposit" }));
    await screen.findByText("ValidDepositBankError");
    expect(office.requests("deposits_store")).toEqual([]);
  });
});

test("a slow account list delays the form by 5 seconds at most, and a message appears if the account is closed", async () => {
  openScreen();
  await screen.findByRole("button", { name: "Alpha" });
  // `setTimeout` is faked too, because the test has to run through the 5 seconds.
  // `shouldAdvanceTime` lets the fake clock move along with real time, so `findBy` still works.
  vi.useFakeTimers({ toFake: ["Date", "setTimeout"], shouldAdvanceTime: true });
  // Restores the real timers even if an expectation fails, so that later tests aren't affected.
  onTestFinished(() => void vi.useRealTimers());
  // Makes the loaded list a minute old, so that the tap on Alpha requests it again.
  vi.setSystemTime(Date.now() + 60_000);
  let respond = (_: unknown) => {};
  office.responses["account/deposit"] = () => new Promise((resolve) => (respond = resolve));
  fireEvent.click(screen.getByRole("button", { name: "Alpha" }));
  await act(() => vi.advanceTimersByTimeAsync(5_000));
  await screen.findByText("Alpha-number");
  const without = { data: { sequence: { bank_manual: 1 }, site_bank_list: [createAccount("Beta")] } };
  // Set before the waiting request is answered, so any further request for the list gets the same
  // answer without Alpha.
  office.responses["account/deposit"] = without;
  respond(without);
  await screen.findByText("accountClosed");
});

test("if an account's details are missing, the form uses the refetched list, and stays closed if the account isn't in it", async () => {
  // The reply has no details at all, so the form has to fall back on the account list.
  office.responses.bank_details = {};
  openScreen();
  const [alpha, beta] = [await screen.findByText("Alpha"), screen.getByText("Beta")];
  // Alpha is gone and Beta has a new number. Since the details stay empty, "new-number" can only
  // come from this list.
  office.responses["account/deposit"] = {
    data: {
      sequence: { bank_manual: 1 },
      site_bank_list: [{ ...createAccount("Beta"), setting: { id: "Beta", acc_no: "new-number" } }],
    },
  };
  fireEvent.click(alpha);
  await screen.findByText("accountClosed");
  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  await waitFor(() => expect(screen.queryByRole("button", { name: "Alpha" })).toBeNull());
  fireEvent.click(beta);
  await screen.findByText("new-number");
});

test("if refetching the form fails, sends nothing and lets the player go back", async () => {
  openScreen();
  await fillInForm();
  office.responses[""] = withStatus(500, { message: "Not now" });
  // Makes the open form load its data again, this time with the error.
  await act(() => queryClient.invalidateQueries({ queryKey: ["account/load_deposit_form"] }));
  await screen.findByText("Not now");
  submitDeposit();
  fireEvent.click(screen.getByRole("button", { name: "Back" }));
  expect(screen.queryByLabelText("DepositAmount")).toBeNull();
  // One dialog, the failure message, is all that remains: neither the tap on Deposit nor the one
  // on Back adds another.
  await waitFor(() => expect(useDialogs.getState().dialogs).toHaveLength(1));
  expect(office.requests("deposits_store")).toEqual([]);
});

test.each([
  ["is `false`", { data: { trx_id: 7, status: false } }],
  ["is missing", { s: "s" }],
])("removes the card of a pending deposit if the refreshed status %s", async (_, response) => {
  office.responses.getTransStatus = { data: { trx_id: 7, amount: "1,500.00", status: true } };
  openScreen();
  await screen.findByText("7");
  // Both replies leave `readPending` without a number: the first because `status` is `false`,
  // although it still has `trx_id` 7, the second because it has no `data`.
  office.responses.getTransStatus = response;
  fireEvent.click(screen.getByRole("button", { name: "refresh" }));
  await waitFor(() => expect(screen.queryByText("7")).toBeNull());
});
