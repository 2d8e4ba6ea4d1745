/*
 * Runs the dialog functions and `DialogHost` together through the rendered page. A test opens a
 * dialog, answers or dismisses it as a player would, and then checks what the caller's promise
 * resolves to and what is left on screen. Dialogs and navigation state live in module-level
 * stores, outside the rendered component. `beforeEach` resets only the navigation state, so a test
 * that leaves a dialog open has to be considered together with the tests after it.
 */
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { initialNavigationState, useNavigationState } from "~/core/navigationState";
import { clearPlayer } from "~/core/session";
import { DialogHost } from "./DialogHost";
import { type Message, openDialog, showDialog } from "./dialogs";
import { openPopup } from "./openPopup";
// Loads the dialogs' code in advance, because on a busy machine loading takes longer than a test waits.
import "./OpenDialogs";

// `true` replaces the whole state. A merge would keep keys that a test has set but the initial
// state lacks.
beforeEach(() => useNavigationState.setState(initialNavigationState, true));

const open = async (message: Message) => {
  render(<DialogHost />);
  // The promise is wrapped in an object because an async function that returns a bare promise
  // waits for it. `act` would then wait for an answer that the test gives only later.
  const result = await act(async () => ({ whenClosed: showDialog(message) }));
  await screen.findByRole("alertdialog");
  return result;
};

/**
 * The capitals matter: `showDialog` lowercases the message before it looks for "please login".
 */
const loginMessage: Message = { kind: "message", title: "Warning", message: "PLEASE login to continue" };

// The login opens only if the main button was tapped, the kind is "message" or "warning", and the
// text contains the English phrase. The second row breaks only the condition on the kind, the
// third only the one on the text.
test.each<[string, Message, title: string, opensPanel: boolean]>([
  ["opens the login if the message asks for it", loginMessage, "Warning", true],
  [
    "only closes the dialog if an error asks for the login",
    { ...loginMessage, kind: "error" },
    "Warning",
    false,
  ],
  [
    "only closes the dialog if the message doesn't mention the login",
    { kind: "message", title: "Info", message: "This game is under maintenance" },
    "Info",
    false,
  ],
  [
    "only closes the dialog if an error asks for the login in another language",
    { kind: "error", title: "Error", message: "This number is known. Silahkan masuk." },
    "Error",
    false,
  ],
])("a dialog shows its title and message, and its button %s", async (_, message, title, opensPanel) => {
  const { whenClosed } = await open({ ...message, button: "ok" });
  screen.getByRole("heading", { name: title });
  screen.getByText(message.message);
  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  expect(await whenClosed).toBe(true);
  // `showDialog` opens the login before it returns, so no further waiting is needed here.
  expect(useNavigationState.getState().openMenu).toBe(opensPanel ? "account" : undefined);
});

test("if Escape closes a message that asks for the login, `showDialog` resolves to `false` and the login stays closed", async () => {
  const { whenClosed } = await open(loginMessage);
  fireEvent.keyDown(document.body, { key: "Escape" });
  expect(await whenClosed).toBe(false);
  expect(useNavigationState.getState().openMenu).toBeUndefined();
});

test("two equal errors are shown in one dialog, whose button resolves both calls of `showDialog`", async () => {
  const first = await open({ kind: "error", message: "No" });
  // Calls `showDialog` directly, because `open` would render a second host. The second call finds
  // an open dialog with the same content and gets that dialog's promise.
  const second = await act(async () => ({ whenClosed: showDialog({ kind: "error", message: "No" }) }));
  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  expect(await Promise.all([first.whenClosed, second.whenClosed])).toEqual([true, true]);
});

test("`showDialog` immediately blocks taps on the page, even before the dialog is shown", async () => {
  const areTapsBlocked = () => document.querySelector("tap-overlay[style*='inset: 0']") !== null;
  // An overlay from an earlier test may still be there, and would make the check below pass for
  // the wrong reason.
  await waitFor(() => expect(areTapsBlocked()).toBe(false));
  // Without `await` or `act`, the next line runs before anything can render. It passes only if the
  // call reaches `blockTaps` synchronously.
  void showDialog({ kind: "error", message: "No" });
  expect(areTapsBlocked()).toBe(true);
});

test("a confirmation dialog closes and resolves to `false` if the player's session ends", async () => {
  const { whenClosed } = await open({ kind: "confirm", message: "Pay all the same?" });
  // The session listener empties the store and settles the promises directly, so there is neither
  // a `mayClose` question nor a fade-out to wait for.
  act(clearPlayer);
  expect(await whenClosed).toBe(false);
  expect(screen.queryByRole("alertdialog")).toBeNull();
});

test("a dialog opened while a notice covers the screen is hidden until the notice is gone, but can be closed", async () => {
  useNavigationState.setState({ goneNotice: { title: "410" } });
  render(<DialogHost />);
  const loader = await act(async () => openPopup(() => <p>Loading</p>));
  const errorDialog = await act(async () => ({ whenClosed: showDialog({ ...loginMessage, kind: "error" }) }));
  expect(screen.queryByRole("alertdialog")).toBeNull();
  // The loader lies below the error dialog. Closing it must resolve its own promise, although the
  // notice hides both.
  act(loader.close);
  expect(await loader.closed).toBe(false);
  act(() => useNavigationState.setState({ goneNotice: undefined }));
  fireEvent.click(await screen.findByRole("button", { name: "OK" }));
  expect(await errorDialog.whenClosed).toBe(true);
});

const Broken = () => {
  throw new Error();
};

test("a pop-up that crashes shows an error and can be closed", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  render(<DialogHost />);
  const closed = await act(async () => ({ whenClosed: openDialog({ kind: "popup", popup: <Broken /> }) }));
  await screen.findByText("Something went wrong!");
  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  // `removeDialog` takes the dialog out of the store before it settles the promise, so the pop-up
  // is gone once this resolves.
  await closed.whenClosed;
  expect(screen.queryByRole("dialog")).toBeNull();
});
