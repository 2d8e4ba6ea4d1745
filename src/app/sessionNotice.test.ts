import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { closeDialog, useDialogs } from "~/controls/dialogs/dialogs";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { endSession, startSession } from "~/core/session";
import { watchSessionNotice } from "./sessionNotice";

watchSessionNotice();
const openDialogs = () => useDialogs.getState().dialogs.filter(({ open }) => open);

/** All that the player is told. The notices are then closed, as by a tap beside them. */
const told = async () => {
  await vi.waitFor(() => expect(openDialogs()).not.toEqual([]));
  const notices = openDialogs();
  for (const notice of notices) await closeDialog(notice);
  return notices.map(({ content }) => content);
};

test("two refused requests tell of one end; the next end is told again", async () => {
  for (const _ of ["first", "second"]) {
    startSession();
    endSession();
    endSession();
    expect(await told()).toMatchObject([{ kind: "error", title: "Session Expired", rows: [] }]);
  }
});

test.each([
  ["is still on its way", () => new Promise(() => {}), ["moneyCutShort"]],
  ["was refused with it", async () => endSession(), []],
])("a session ends while money %s", async (_, work, rows) => {
  startSession();
  const { result } = renderHook(() => useSiteMutation("withdrawal"));
  await act(async () => void result.current[1](work));
  act(() => endSession());
  expect(await told()).toMatchObject([{ rows }]);
});
