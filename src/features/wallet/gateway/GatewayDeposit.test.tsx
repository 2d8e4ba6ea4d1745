/*
 * Runs the gateway deposit form against a fake back office, from filling it in to what the player
 * sees after the order. Tests replace entries of office.responses to change what the next request
 * gets, then read the recorded orders, the open dialogs and the page key. The form reloads its
 * data after a refusal, so tests that submit repeatedly close the message first and wait for the
 * button to be enabled again.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { OpenDialogs } from "~/controls/dialogs/OpenDialogs";
import { useToast } from "~/controls/toast";
import { queryClient } from "~/core/api/queryClient";
import { useNavigationState } from "~/core/navigationState";
import { clearPlayer, startSession } from "~/core/session";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { GatewayDeposit } from "./GatewayDeposit";

// Prevents tests from loading external pages.
vi.mock("~/controls/dialogs/WebFramePage", () => ({ WebFramePage: () => null }));

/**
 * The second bank is a virtual account through its payment_type, which the promotion test relies
 * on.
 */
const form = {
  method: 5,
  gateway: "bnipay",
  bank: [
    { id: 1, bank_name: "BNI", bank_code: "BNI" },
    { id: 2, bank_name: "BNI account", bank_code: "BNIVA", payment_type: "VA" },
  ],
  user_allow_promo: true,
  promotion_array: [{ promo_code: "DAILY5", title: "Daily" }],
};
const office = fakeBackOffice({ "": { data: form }, getBal: { data: "1,000.00" } });
/**
 * Bodies of the orders sent so far, oldest first.
 */
const readOrders = () => office.requests("gatewaystore").map(({ json }) => json as Record<string, string>);
/**
 * The payment page is looked up in the dialog store because its component is mocked to render
 * nothing.
 */
const findWebPage = () =>
  useDialogs.getState().dialogs.find(({ content }) => content.kind === "web")?.content;
const readPageKey = () => useNavigationState.getState().pageKey;

// Dialogs, toasts and the page key live in stores outside the component, so each test begins with
// a new session.
beforeEach(() => {
  clearPlayer();
  startSession();
});

const openForm = (bankCode?: string, method = 5) =>
  show(
    <>
      <GatewayDeposit gateway="bnipay" method={method} bankCode={bankCode} onBack={() => {}} />
      <OpenDialogs />
    </>,
  );

const chooseOption = async (field: string, entry: string) => {
  fireEvent.click(screen.getByLabelText(field));
  const option = await screen.findByRole("option", { name: entry });
  fireEvent.pointerDown(option);
  fireEvent.click(option);
};

/**
 * Call it once per opened form: the click toggles the checkbox, so a second call would withdraw
 * the acceptance.
 */
const fillInForm = async () => {
  fireEvent.change(await screen.findByLabelText("DepositAmount"), { target: { value: "100" } });
  fireEvent.click(screen.getByRole("checkbox"));
};
const submitDeposit = () => fireEvent.click(screen.getByRole("button", { name: "Deposit" }));
/** Closes the message and waits until the form below has reloaded its data. */
const closeMessage = async () => {
  fireEvent.click(await screen.findByText("OK"));
  // A closing dialog stays in the page for a moment, and the next call would click its button again.
  await waitFor(() => expect(screen.queryByText("OK")).toBeNull());
  await waitFor(() =>
    expect(screen.getByRole("button", { name: "Deposit" })).toHaveProperty("disabled", false),
  );
};

// Input is entered once and has to last through two failures, since the later submissions don't
// fill in the form again.
test("a refused order keeps the input; an accepted order opens the payment page over the transfer page", async () => {
  office.responses.gatewaystore = { s: "f", m: "Not now" };
  openForm();
  await fillInForm();
  submitDeposit();
  // The second tap comes while the first order is under way and must not send another, hence the
  // single order expected below.
  submitDeposit();
  await screen.findByText("Not now");
  expect(readOrders()).toHaveLength(1);
  expect(screen.getByLabelText<HTMLInputElement>("DepositAmount").value).toBe("100");

  // A 403 page counts as a failed order that can be sent again, unlike the responses with an
  // unknown outcome in a later test.
  office.responses.gatewaystore = webPage("<html>Forbidden</html>", 403);
  await closeMessage();
  submitDeposit();
  await screen.findByText("PaymentDepositError");

  office.responses.gatewaystore = { s: "s", popup: "<p>Scan" };
  await closeMessage();
  submitDeposit();
  await waitFor(() => expect(findWebPage()).toMatchObject({ html: "<p>Scan" }));
  expect(readPageKey()).toBe("Transfer");
});

test("an order contains the promotion that the form shows", async () => {
  office.responses.gatewaystore = { s: "f", m: "Not now" };
  openForm();
  await fillInForm();
  // Waits for one more order than before, so that an earlier order can't be mistaken for the new
  // one. Closing the message then leaves the form ready for the next step.
  const submitAndReadPromotion = async () => {
    const before = readOrders().length;
    submitDeposit();
    await waitFor(() => expect(readOrders()).toHaveLength(before + 1));
    await closeMessage();
    return readOrders().at(-1)?.promo_event;
  };
  await chooseOption("Bonus", "Daily | DAILY5");
  expect(await submitAndReadPromotion()).toBe("DAILY5");
  // Virtual accounts allow no promotions, so the chosen promotion is removed. It isn't restored when the player chooses
  // another bank.
  await chooseOption("Bank", "BNI account");
  expect(screen.queryByLabelText("Bonus")).toBeNull();
  // The value "0" stands for an order without a promotion.
  expect(await submitAndReadPromotion()).toBe("0");
  await chooseOption("Bank", "BNI");
  expect(await submitAndReadPromotion()).toBe("0");
  // Entering the code of a listed promotion doesn't select the promotion until the player applies the code.
  fireEvent.click(screen.getByText("addHere"));
  fireEvent.change(screen.getByLabelText("enterPromoCode"), { target: { value: "DAILY5" } });
  expect(screen.getByLabelText("Bonus").textContent).toBe("chosepromo");
  // After a code is applied, the field shows its promotion, even if the promotion isn't in the list.
  office.responses.promo_details = { data: { promo_code: "FRIENDS", title: "For friends" } };
  fireEvent.change(screen.getByLabelText("enterPromoCode"), { target: { value: "FRIENDS" } });
  fireEvent.click(screen.getByText("apply"));
  await waitFor(() => expect(screen.getByLabelText("Bonus").textContent).toBe("For friends"));
});

test("a promotion that the site no longer allows can be removed", async () => {
  openForm();
  await fillInForm();
  await chooseOption("Bonus", "Daily | DAILY5");
  // Set before the order is sent, so that the reload after the refusal brings the running
  // promotion while DAILY5 is still chosen.
  office.responses[""] = { data: { ...form, "user_promo_exists ": true } };
  office.responses.gatewaystore = { s: "f", m: "Not now" };
  submitDeposit();
  await closeMessage();
  fireEvent.click(screen.getByRole("button", { name: "clearPromo" }));
  expect(screen.getByText("Under promotion")).toBeTruthy();
  submitDeposit();
  // The first order still carries the chosen promotion; the second, sent after clearing it,
  // carries none.
  await waitFor(() => expect(readOrders().map(({ promo_event }) => promo_event)).toEqual(["DAILY5", "0"]));
});

// In the second case both banks are called BCA and have no ID, so only the code can tell them
// apart. The form gets it as the string "15", while the order contains the number 15 from the
// list.
test.each([
  ["has a unique name", form.bank, "BNIVA"],
  [
    "has no ID and the same name as another bank",
    [14, 15].map((bank_code) => ({ bank_name: "BCA", bank_code })),
    15,
  ],
])("sends the order to the tapped bank, which %s", async (_, bank, code) => {
  office.responses[""] = { data: { ...form, bank } };
  openForm(String(code));
  await fillInForm();
  submitDeposit();
  await waitFor(() => expect(readOrders()).toMatchObject([{ bank_name: code }]));
});

test("when the player returns, warns about changed crypto rates, and blocks orders if they can't be refetched", async () => {
  // Only the date is faked. Real timers keep running, which the waiting queries of the testing
  // library need.
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  // Prepares the next response, moves the clock on by two minutes and fires the event that React
  // Query takes as the return to the window. Without a credit, the response is a server error.
  const returnLater = (credit?: number) => {
    const bank = [{ Token: "USDT", Estimate_Given_Credit: credit }];
    office.responses[""] = credit ? { data: { ...form, bank } } : withStatus(500, { message: "Not now" });
    vi.setSystemTime(Date.now() + 120_000);
    window.dispatchEvent(new Event("visibilitychange"));
  };
  returnLater(16_000);
  openForm(undefined, 8);
  await screen.findByText("16,000");
  // The first rates have nothing to be compared with, so they give no warning.
  expect(useToast.getState().toast).toBeUndefined();
  fireEvent.click(screen.getByRole("checkbox"));
  returnLater(15_000);
  await screen.findByText("15,000");
  expect(useToast.getState().toast?.text).toBe("ratesChanged");
  // A changed rate warns the player but doesn't undo his acceptance of the terms.
  expect(screen.getByRole("checkbox")).toHaveProperty("checked", true);
  returnLater();
  await screen.findByText("Not now");
  expect(screen.getByRole("button", { name: "Deposit" })).toHaveProperty("disabled", true);
});

test("if the player has left the form, shows a message instead of opening the payment page", async () => {
  let respond = (_: unknown) => {};
  // Keeps the order pending until the test calls respond, which leaves time to close the form and
  // open another.
  office.responses.gatewaystore = () => new Promise((resolve) => (respond = resolve));
  const first = openForm();
  expect(screen.queryByText("stillSending")).toBeNull();
  await fillInForm();
  submitDeposit();
  await waitFor(() => expect(readOrders()).toHaveLength(1));
  // The form that sent the order doesn't show the notice about a deposit still being sent.
  expect(screen.queryByText("stillSending")).toBeNull();
  first.unmount();
  useNavigationState.setState({ pageKey: "Home" });

  openForm();
  await fillInForm();
  // The first order is still pending, so this tap must not send a second one.
  submitDeposit();
  respond({ s: "s", popup: "<p>Scan" });
  await screen.findByText("paymentWaits");
  // One order in total, no payment page, and the player stays on the page he went to.
  expect([readOrders().length, findWebPage(), readPageKey()]).toEqual([1, undefined, "Home"]);
});

// Neither response tells whether the order was accepted, so the player is taken to the transfer
// page instead of being invited to send it again.
test.each([
  ["a web page", webPage()],
  ["a server error", withStatus(500, { exception: "ErrorException", message: "Server Error" })],
])("gateway order, response is %s: reports an unknown outcome on the transfer page", async (_, response) => {
  office.responses.gatewaystore = response;
  openForm();
  await fillInForm();
  submitDeposit();
  await screen.findByText("We don't know whether this went through");
  expect(readPageKey()).toBe("Transfer");
});

test("shows a Back button if the gateway offers no banks or its form can't be loaded", async () => {
  office.responses[""] = { data: { ...form, bank: [] } };
  const first = openForm();
  await screen.findByText("gatewayOffersNothing");
  expect(screen.getByRole("button", { name: "BackPg" })).toBeTruthy();
  first.unmount();
  // Removes the cached form data, so that the second form has to load and meets the failing
  // response.
  queryClient.clear();
  office.responses[""] = webPage();
  openForm();
  expect(await screen.findByRole("button", { name: "Retry" })).toBeTruthy();
  expect(screen.getByRole("button", { name: "BackPg" })).toBeTruthy();
});
