import { expect, test, vi } from "vitest";
import { closeWithoutAsking, forgetDialog, type OpenDialog, useDialogs } from "~/controls/dialogs/dialogs";
import { queryClient } from "~/core/api/queryClient";
import { readGame } from "~/core/records/game";
import { playGame } from "./playGame";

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

  await playGame(readGame({ game_name: "Palace" }, "casino"), { address: "https://games.example/" }, true);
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
  // It may have gone on in a tab of its own.
  document.dispatchEvent(new Event("visibilitychange"));
  expect(balances()).toBe(1);
  vi.useRealTimers();
});
