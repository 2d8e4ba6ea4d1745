/*
 * Runs the session watcher against the real dialog store and checks which notices appear when a
 * session ends. Each test starts a session, ends it, then waits for the notice and closes it, so
 * that the next round begins without open dialogs.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { closeDialog, useDialogs } from "~/controls/dialogs/dialogs";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { endSession, startSession } from "~/core/session";
import { watchSessionNotice } from "./sessionNotice";

watchSessionNotice();
const openDialogs = () => useDialogs.getState().dialogs.filter(({ open }) => open);

const readAndCloseNotices = async () => {
  // The watcher looks for pending money requests asynchronously before it shows the dialog, so the
  // notice isn't there right after `endSession`.
  await vi.waitFor(() => expect(openDialogs()).not.toEqual([]));
  const notices = openDialogs();
  for (const notice of notices) await closeDialog(notice);
  return notices.map(({ content }) => content);
};

test("shows one notice per expired session, even if two requests were refused", async () => {
  // The second round shows that a new session can bring up a notice again after the first was
  // closed.
  for (const _ of ["first", "second"]) {
    startSession();
    endSession();
    endSession();
    expect(await readAndCloseNotices()).toMatchObject([
      { kind: "error", title: "Session Expired", rows: [] },
    ]);
  }
});

// The first request never settles, so it is still pending when the session ends. The second ends
// the session itself and then settles, so `rows` stays empty.
test.each([
  ["is still pending is mentioned in the notice", () => new Promise(() => {}), ["moneyCutShort"]],
  ["was refused isn't mentioned in the notice", async () => endSession(), []],
])("when a session expires, a withdrawal that %s", async (_, work, rows) => {
  startSession();
  const { result } = renderHook(() => useSiteMutation("withdrawal"));
  // `void` keeps `act` from waiting for the request, which in the first case would never finish.
  await act(async () => void result.current[1](work));
  act(() => endSession());
  expect(await readAndCloseNotices()).toMatchObject([{ rows }]);
});
