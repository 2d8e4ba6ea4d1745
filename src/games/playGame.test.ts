/*
 * Checks which way `playGame` opens a game (web frame, separate tab or in-app browser) and what it
 * does once the game is closed. The mocked in-app browser declines by default, which leads to the
 * web frame. Tests for Android make it accept, and one of them calls the `onClosed` it was given.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { closeWithoutAsking, type OpenDialog, removeDialog, useDialogs } from "~/controls/dialogs/dialogs";
import { queryClient } from "~/core/api/queryClient";
import { readGame } from "~/core/records/game";
import { openInAppBrowser } from "~/platform/inAppBrowser";
import type { Fields } from "~/platform/links";
import { playGame } from "./playGame";

/**
 * Hoisted because `vi.mock` runs before the imports and ordinary constants. The tests change this
 * same object to switch platforms.
 */
const device = vi.hoisted(() => ({ hasInAppBrowser: false, openInAppBrowser: vi.fn(async () => false) }));
vi.mock("~/platform/inAppBrowser", () => device);

const palace = readGame({ game_name: "Palace" }, "casino");

test("refetches the balance during a game while the page is visible, and again after the game", async () => {
  vi.useFakeTimers();
  const invalidate = vi.spyOn(queryClient, "invalidateQueries").mockResolvedValue();
  // Clears the calls after counting, so a count covers just the time since the previous one.
  const countBalanceRequests = () => {
    const paths = invalidate.mock.calls.map(([query]) => String(query?.queryKey));
    invalidate.mockClear();
    return paths.filter((path) => path === "getBal").length;
  };
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(false);
  const advanceMinutes = (minutes: number) => vi.advanceTimersByTimeAsync(minutes * 60_000);

  await playGame(palace, { url: "https://games.example/" });
  await advanceMinutes(16);
  // Polls come after 5, 10 and 15 minutes, which makes three in 16 minutes.
  expect(countBalanceRequests()).toBe(3);
  hidden.mockReturnValue(true);
  await advanceMinutes(16);
  expect(countBalanceRequests()).toBe(0);
  hidden.mockReturnValue(false);

  const dialog = useDialogs.getState().dialogs[0] as OpenDialog;
  closeWithoutAsking(dialog);
  removeDialog(dialog);
  await advanceMinutes(0);
  expect(countBalanceRequests()).toBe(1);
  await advanceMinutes(30);
  // This is the refetch five seconds after closing. If the polling hadn't stopped, 30 minutes
  // would add six more.
  expect(countBalanceRequests()).toBe(1);
  // Refetches the balance when the player returns, because the game may have continued in a separate tab.
  document.dispatchEvent(new Event("visibilitychange"));
  expect(countBalanceRequests()).toBe(1);
  vi.useRealTimers();
});

test("on an HTTPS page, opens a plain HTTP game in a separate tab", async () => {
  vi.stubGlobal("location", { protocol: "https:", host: "site.example" });
  onTestFinished(() => void vi.unstubAllGlobals());
  const open = vi.spyOn(window, "open").mockReturnValue(window);
  await playGame(palace, { url: "http://games.example/" });
  expect(open.mock.calls).toEqual([["http://games.example/", "_blank"]]);
  expect(useDialogs.getState().dialogs).toEqual([]);
});

test("on Android, opens a game with form fields in the in-app browser, whatever its provider", async () => {
  device.hasInAppBrowser = true;
  onTestFinished(() => {
    device.hasInAppBrowser = false;
  });
  device.openInAppBrowser.mockResolvedValueOnce(true);
  const fields: Fields = [["ticket", "7"]];
  // SKYWIND's games otherwise need a separate tab, but the form fields take precedence on Android.
  await playGame(readGame({ game_name: "SKYWIND" }, "slots"), { url: "https://games.example/", fields });
  expect(openInAppBrowser).toHaveBeenCalledWith(
    "https://games.example/",
    expect.objectContaining({ fields }),
  );
});

// The numbers are the expected calls of `onRedirectedBack`, the seconds until closing and the
// seconds the last page was shown. A failed start needs less than 60 and less than 5: 15 and 1
// qualify, but 15 and 8 or 300 and 1 don't.
test.each([
  ["counts as failed", "closes one second after the last page has loaded", 1, 15, 1],
  ["counts as started", "closes eight seconds after the last page has loaded", 0, 15, 8],
  ["counts as started", "closes five minutes after it was opened", 0, 300, 1],
  ["counts as started", "is closed by the player", 0, 3, undefined],
])("on Android, a game %s if the in-app browser %s", async (_, __, times, seconds, lastPageSeconds) => {
  // Also fakes `Date.now`, from which `playGame` works out how long the game was open.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.mocked(openInAppBrowser).mockResolvedValueOnce(true);
  const onRedirectedBack = vi.fn();
  await playGame(palace, { url: "https://games.example/" }, { onRedirectedBack });
  vi.advanceTimersByTime(seconds * 1000);
  // Passes `undefined` on unchanged, so that the default of infinity applies and the close isn't
  // taken for a redirect.
  vi.mocked(openInAppBrowser).mock.lastCall?.[1]?.onClosed?.(lastPageSeconds && lastPageSeconds * 1000);
  expect(onRedirectedBack).toHaveBeenCalledTimes(times);
});
