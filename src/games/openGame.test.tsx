/*
 * Plays the player's part in the transfer and launch flow: it fills in and clicks the rendered
 * dialogs, while a fake back office supplies the answers. A test sets `office.responses` before
 * the click that needs them, then checks the recorded requests, the dialog store and the text on
 * screen. Where timing matters, a response is a promise that the test settles itself, so it can
 * act while the request is still running. The login state and the dialog store are shared by the
 * tests, and are therefore set again before each one.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { OpenDialogs } from "~/controls/dialogs/OpenDialogs";
import { readGame } from "~/core/records/game";
import { useLoginState } from "~/core/session";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { withGameDialogs } from "./loadGameDialogs";
import { openGame, openTransferDialog } from "./openGame";

// Prevents the tests from loading external pages.
vi.mock("~/controls/dialogs/WebFramePage", () => ({ WebFramePage: () => null }));
/**
 * The amounts below follow from this balance: the separator and the cents are parsed to 12000.5,
 * and the most that can be transferred is the whole part, 12000.
 */
const office = fakeBackOffice({ getBal: { data: "12,000.50" } });
const { requests } = office;

// The dialog store outlives a test. A dialog left open in it would make `withGameDialogs` ignore
// the taps of the next test.
beforeEach(() => {
  useLoginState.setState({ loggedIn: true });
  useDialogs.setState({ dialogs: [] });
  show(<OpenDialogs />);
});

/**
 * `hasDemo` must stay undefined here. Otherwise `openGame` would show the launch dialog first, and
 * wait for a choice that these tests don't make.
 */
const game = readGame({ game_name: "Palace", category_slug: "rovazoz", brand_slug: "palace" }, "casino");
/**
 * Reads the store instead of the screen, because the mocked `WebFramePage` renders nothing. The
 * content also gives the tests the callbacks that the frame would call.
 */
const findWebPage = () =>
  useDialogs.getState().dialogs.flatMap(({ content }) => (content.kind === "web" ? [content] : []))[0];

// The minimum is tested from both sides: 4999 is rejected without a request, and 5000 is sent.
test("the IDN transfer dialog sends the amount as a string, only once after a double tap, and stays open", async () => {
  office.responses.idn_p2p = { s: "s", m: "Moved", data: { amount: 5000 } };
  openTransferDialog(game, "IDN");
  const field = await screen.findByRole("textbox");
  fireEvent.change(field, { target: { value: "4999" } });
  fireEvent.click(screen.getByText("Submit"));
  expect(await screen.findByText(/enter a bigger amount/)).toBeTruthy();
  expect(requests("idn_p2p")).toEqual([]);

  fireEvent.change(field, { target: { value: "5000" } });
  // Has to be set before the click, because the balance is refetched after the transfer. The new
  // maximum of 7,000 is the whole part of 7,000.50.
  office.responses.getBal = { data: "7,000.50" };
  fireEvent.click(screen.getByText("Submit"));
  // Follows without an await, so the first transfer is still unanswered. The list with a single
  // request below shows that this click sent nothing.
  fireEvent.click(screen.getByText("Submit"));
  expect(await screen.findByText("Moved")).toBeTruthy();
  expect(requests("idn_p2p").map(({ json }) => json)).toEqual([{ transfer_amount: "5000.0" }]);
  await waitFor(() => expect(screen.getByText("Max 7,000")).toBeTruthy());
});

// Neither response says whether the money was moved, so the old balance can't be relied on for
// another attempt.
test.each([
  ["a web page", webPage()],
  ["a server error", withStatus(500, { exception: "ErrorException", message: "Undefined index: agent" })],
])(
  "if the response to a transfer is %s, refetches the balance before the player can try again",
  async (_, result) => {
    office.responses.transfertoZUD = result;
    openTransferDialog(game, "ZUD");
    const field = await screen.findByRole("textbox");
    fireEvent.change(field, { target: { value: "99999999" } });
    // Makes sure that the text found later comes from the refetched balance.
    expect(screen.queryByText("12,000.50")).toBeNull();
    // Holds back the balance, so that the test can look at the dialog between the failed transfer
    // and the new balance.
    let sendBalance = (_: unknown) => {};
    office.responses.getBal = () => new Promise((resolve) => (sendBalance = resolve));
    fireEvent.click(screen.getByText("Submit"));
    expect(await screen.findByText("transferOutcomeUnknown")).toBeTruthy();
    await waitFor(() => expect(requests("getBal")).toHaveLength(2));
    expect(field).toHaveProperty("disabled", true);
    sendBalance({ data: "12,000.50" });
    expect(await screen.findByText("12,000.50")).toBeTruthy();

    fireEvent.change(field, { target: { value: "99999999" } });
    office.responses.transfertoZUD = { s: "s", m: "" };
    office.responses["casino/rovazoz/palace"] = { data: { launch_url: "https://games.example/palace" } };
    // A click on a disabled button would have no effect, so this waits until the dialog accepts a
    // transfer again.
    await waitFor(() => expect(screen.getByText("Submit").closest("button")?.disabled).toBe(false));
    fireEvent.click(screen.getByText("Submit"));
    await waitFor(() => expect(findWebPage()).toMatchObject({ url: "https://games.example/palace" }));
    // The first attempt was recorded too, hence the last request. The 99999999 entered was reduced
    // to 12000, the whole part of the balance.
    expect(requests("transfertoZUD").at(-1)?.json).toEqual({
      mainwallet_amount: 12000.5,
      transfer_amount: 12000,
    });
  },
);

test("if the player closes the dialog during a transfer, shows the result but doesn't open the game", async () => {
  let respond = (_: unknown) => {};
  office.responses.transfertoZUD = () => new Promise((resolve) => (respond = resolve));
  openTransferDialog(game, "ZUD");
  fireEvent.change(await screen.findByRole("textbox"), { target: { value: "5000" } });
  fireEvent.click(screen.getByText("Submit"));
  // The request must be under way before Escape is pressed. Otherwise the test would cover closing
  // the dialog before a transfer.
  await waitFor(() => expect(requests("transfertoZUD")).toHaveLength(1));
  fireEvent.keyDown(document.body, { key: "Escape" });
  await waitFor(() => expect(useDialogs.getState().dialogs).toEqual([]));
  // If the player opens the dialog again during the transfer, they can't send more money or start the game.
  openTransferDialog(game, "ZUD");
  await screen.findByText("Your money is being moved");
  expect(screen.queryByText("Submit")).toBeNull();
  expect(screen.getByText("Play Now").closest("button")?.disabled).toBe(true);
  office.responses.getBal = { data: "7,000.50" };
  respond({ s: "s", m: "Moved" });
  expect(await screen.findByText("Moved")).toBeTruthy();
  expect(await screen.findByText("7,000.50")).toBeTruthy();
  // The launch path ends in the brand slug, so this would find a launch started by either of the
  // two dialogs.
  expect(requests("palace")).toEqual([]);
  expect(requests("transfertoZUD")).toHaveLength(1);
});

const url = "https://games.example/palace";

// Columns: the wallet, the launch's outcome in words, the fake response, and the reason that the
// notice must contain. A web page counts as unreachable, so its reason is the connection message.
test.each([
  ["ZUD", "returns a web page", webPage(), "Please check your network connectivity and try again"],
  ["ZUD", "returns an empty list with a message", { data: [], message: "Closed" }, "Closed"],
  ["ZUD", "returns an empty list", { data: [] }, ""],
  ["ZUD", "is cancelled with Escape", () => new Promise(() => {}), ""],
  ["IDN", "is refused", withStatus(422, { message: "Register first" }), "Register first"],
  [
    "ZUD",
    "redirects back to the site immediately",
    { data: { launch_url: url } },
    "Unable to get Games Now.Contact Administrator...",
  ],
] as const)(
  "after a transfer to %s, tells the player where the money is if the launch %s",
  async (wallet, _, result, reason) => {
    office.responses.transfertoZUD = office.responses.idn_p2p = { s: "s", m: "Moved" };
    office.responses["rovazoz/palace"] = result;
    openTransferDialog(game, wallet);
    fireEvent.change(await screen.findByRole("textbox"), { target: { value: "5000" } });
    fireEvent.click(screen.getByText("Submit"));
    // The IDN dialog stays open after a transfer, so the player confirms the message and starts
    // the game. With ZUD, the launch follows by itself.
    if (wallet === "IDN") {
      fireEvent.click(await screen.findByText("OK"));
      fireEvent.click(await screen.findByText("Play Now"));
    }
    // This launch never settles, so the loading dialog, named after the game, stays until Escape
    // cancels it.
    if (typeof result === "function") {
      await screen.findByRole("dialog", { name: "Palace" });
      fireEvent.keyDown(document.body, { key: "Escape" });
    } else if ("data" in result && "launch_url" in result.data) {
      await waitFor(() => expect(findWebPage()).toBeTruthy());
      // Stands in for the frame, which would report the redirect itself. `playGame` passes on a
      // callback that handles it as a refusal after a transfer.
      findWebPage()?.onRedirectedBack?.();
    }
    const notice = await screen.findByText("moneyMovedGameNotOpened");
    expect(notice.closest("[role=alertdialog]")?.textContent).toContain(reason);
  },
);

test("requests the game again for a new tab, and keeps the current game open if the request is refused", async () => {
  const open = vi.spyOn(window, "open").mockReturnValue(window);
  // A different address per launch shows which request a tab was opened with. The `?2` below
  // proves that the first address wasn't reused.
  const launches = [{ launch_url: url }, { launch_url: `${url}?2` }, { launch_url: `${url}?3` }];
  office.responses["rovazoz/palace"] = () => ({ data: launches.shift() });
  await openGame(game);
  await waitFor(() => expect(findWebPage()).toMatchObject({ url }));
  expect(await findWebPage()?.openInNewTab?.()).toBe(true);
  expect(open.mock.calls.map(([opened]) => opened)).toEqual([`${url}?2`]);

  office.responses["rovazoz/palace"] = withStatus(422, { message: "One game at a time" });
  expect(await findWebPage()?.openInNewTab?.()).toBe(false);
  expect(await screen.findByText("One game at a time")).toBeTruthy();
  expect(open).toHaveBeenCalledTimes(1);
});

test("doesn't open a game after the player has cancelled the launch, and allows another tap", async () => {
  let respond = (_: unknown) => {};
  office.responses["rovazoz/palace"] = () => new Promise((resolve) => (respond = resolve));
  const tapGame = () => withGameDialogs((dialogs) => void dialogs.openGame(game));
  // Both taps wait for the same import. The first then opens the loading dialog, and the second
  // finds it open and does nothing.
  await Promise.all([tapGame(), tapGame()]);
  await screen.findByRole("dialog");
  expect(requests("palace")).toHaveLength(1);
  fireEvent.keyDown(document.body, { key: "Escape" });
  await waitFor(() => expect(useDialogs.getState().dialogs).toEqual([]));
  respond({ data: { launch_url: "https://games.example/late" } });
  // Lets the late response pass through its promise callbacks. Without this wait, the check below
  // would run before a game could have opened.
  await new Promise((resolve) => setTimeout(resolve));
  expect(findWebPage()).toBeUndefined();

  office.responses["rovazoz/palace"] = { data: { launch_url: "https://games.example/palace" } };
  await tapGame();
  await waitFor(() =>
    expect(findWebPage()).toMatchObject({ url: "https://games.example/palace", name: "Palace" }),
  );
});
