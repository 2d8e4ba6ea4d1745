import { expect, onTestFinished, test, vi } from "vitest";
import { closeWithoutAsking, forgetDialog, type OpenDialog, useDialogs } from "~/controls/dialogs/dialogs";
import { queryClient } from "~/core/api/queryClient";
import { readGame } from "~/core/records/game";
import { openInAppWindow } from "~/platform/inAppWindow";
import type { Fields } from "~/platform/links";
import { playGame } from "./playGame";

const device = vi.hoisted(() => ({ hasInAppWindow: false, openInAppWindow: vi.fn(async () => false) }));
vi.mock("~/platform/inAppWindow", () => device);

const palace = readGame({ game_name: "Palace" }, "casino");

test("a long game keeps the session while somebody looks, and what it brings shows soon after it", async () => {
  vi.useFakeTimers();
  const asked = vi.spyOn(queryClient, "invalidateQueries").mockResolvedValue();
  const balances = () => {
    const paths = asked.mock.calls.map(([query]) => String(query?.queryKey));
    asked.mockClear();
    return paths.filter((path) => path === "getBal").length;
  };
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(false);
  const pass = (minutes: number) => vi.advanceTimersByTimeAsync(minutes * 60_000);

  await playGame(palace, { address: "https://games.example/" });
  await pass(16);
  expect(balances()).toBe(3);
  hidden.mockReturnValue(true);
  await pass(16);
  expect(balances()).toBe(0);
  hidden.mockReturnValue(false);

  const dialog = useDialogs.getState().dialogs[0] as OpenDialog;
  closeWithoutAsking(dialog);
  forgetDialog(dialog);
  await pass(0);
  expect(balances()).toBe(1);
  await pass(30);
  expect(balances()).toBe(1);
  // The game may have gone on in a tab of its own.
  document.dispatchEvent(new Event("visibilitychange"));
  expect(balances()).toBe(1);
  vi.useRealTimers();
});

test("on a safe line a game that comes over an open one is played beside the client", async () => {
  vi.stubGlobal("location", { protocol: "https:", host: "site.example" });
  onTestFinished(() => void vi.unstubAllGlobals());
  const open = vi.spyOn(window, "open").mockReturnValue(window);
  await playGame(palace, { address: "http://games.example/" });
  expect(open.mock.calls).toEqual([["http://games.example/", "_blank"]]);
  expect(useDialogs.getState().dialogs).toEqual([]);
});

test("Android: a form stays inside, also of a provider whose addresses go to the device's browser", async () => {
  device.hasInAppWindow = true;
  onTestFinished(() => {
    device.hasInAppWindow = false;
  });
  device.openInAppWindow.mockResolvedValueOnce(true);
  const fields: Fields = [["ticket", "7"]];
  await playGame(readGame({ game_name: "SKYWIND" }, "slots"), { address: "https://games.example/", fields });
  expect(openInAppWindow).toHaveBeenCalledWith("https://games.example/", expect.objectContaining({ fields }));
});

test.each([
  ["at once", 15, 1, 1],
  ["after a short game", 15, 8, 0],
  ["after a game that never finished loading", 300, 1, 0],
  ["by the player", 3, undefined, 0],
])("Android: a window that is closed %s tells whether there was a game", async (_, seconds, stood, told) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.mocked(openInAppWindow).mockResolvedValueOnce(true);
  const onRedirectedBack = vi.fn();
  await playGame(palace, { address: "https://games.example/" }, { onRedirectedBack });
  vi.advanceTimersByTime(seconds * 1000);
  vi.mocked(openInAppWindow).mock.lastCall?.[1]?.onClosed?.(stood && stood * 1000);
  expect(onRedirectedBack).toHaveBeenCalledTimes(told);
});
