import { act, fireEvent, render, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { startOfNavigation, useNavigationState } from "~/core/navigationState";
import { clearPlayer } from "~/core/session";
import { DialogHost } from "./DialogHost";
import { type Message, openDialog, showDialog } from "./dialogs";
import { openPopup } from "./openPopup";
// What draws dialogs loads when first needed: on a busy machine that takes longer than a test waits.
import "./OpenDialogs";

beforeEach(() => useNavigationState.setState(startOfNavigation, true));

const open = async (message: Message) => {
  render(<DialogHost />);
  const answer = await act(async () => ({ given: showDialog(message) }));
  await screen.findByRole("alertdialog");
  return answer;
};

const askLogin: Message = { kind: "message", title: "Warning", message: "PLEASE login to continue" };

test.each<[Message, title: string, opensPanel: boolean]>([
  [askLogin, "Warning", true],
  [{ ...askLogin, kind: "error" }, "Warning", false],
  [{ kind: "message", title: "Info", message: "This game is under maintenance" }, "Info", false],
  [{ kind: "error", title: "Error", message: "This number is known. Silahkan masuk." }, "Error", false],
])("%j", async (message, title, opensPanel) => {
  const { given } = await open({ ...message, button: "ok" });
  screen.getByRole("heading", { name: title });
  screen.getByText(message.message);
  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  expect(await given).toBe(true);
  expect(useNavigationState.getState().openMenu).toBe(opensPanel ? "account" : undefined);
});

test("closed without its button it says so, and no login opens", async () => {
  const { given } = await open(askLogin);
  fireEvent.keyDown(document.body, { key: "Escape" });
  expect(await given).toBe(false);
  expect(useNavigationState.getState().openMenu).toBeUndefined();
});

test("what quick taps say twice is said once, and answered to both", async () => {
  const first = await open({ kind: "error", message: "No" });
  const second = await act(async () => ({ given: showDialog({ kind: "error", message: "No" }) }));
  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  expect(await Promise.all([first.given, second.given])).toEqual([true, true]);
});

test("no tap reaches the form beneath while a message is still on its way to the screen", async () => {
  const isShut = () => document.querySelector("tap-cover[style*='inset: 0']") !== null;
  await waitFor(() => expect(isShut()).toBe(false));
  void showDialog({ kind: "error", message: "No" });
  expect(isShut()).toBe(true);
});

test("a question of the former player gets no yes from the next one", async () => {
  const { given } = await open({ kind: "confirm", message: "Pay all the same?" });
  act(clearPlayer);
  expect(await given).toBe(false);
  expect(screen.queryByRole("alertdialog")).toBeNull();
});

test("beneath a notice that covers everything a dialog waits, and may be closed unseen", async () => {
  useNavigationState.setState({ goneNotice: { title: "410" } });
  render(<DialogHost />);
  const loader = await act(async () => openPopup(() => <p>Loading</p>));
  const asked = await act(async () => ({ given: showDialog({ ...askLogin, kind: "error" }) }));
  expect(screen.queryByRole("alertdialog")).toBeNull();
  act(loader.close);
  expect(await loader.closed).toBe(false);
  act(() => useNavigationState.setState({ goneNotice: undefined }));
  fireEvent.click(await screen.findByRole("button", { name: "OK" }));
  expect(await asked.given).toBe(true);
});

const Broken = () => {
  throw new Error();
};

test("a pop-up that crashes says so and can be closed", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  render(<DialogHost />);
  const closed = await act(async () => ({ given: openDialog({ kind: "popup", popup: <Broken /> }) }));
  await screen.findByText("Something went wrong!");
  fireEvent.click(screen.getByRole("button", { name: "OK" }));
  await closed.given;
  expect(screen.queryByRole("dialog")).toBeNull();
});
