import { expect, test } from "vitest";
import { closeDialog, useDialogs } from "~/controls/dialogs/dialogs";
import { endSession, startSession } from "~/core/session";
import { watchSessionNotice } from "./sessionNotice";

const openDialogs = () => useDialogs.getState().dialogs.filter(({ open }) => open);

test("two refused requests tell of one end; the next end is told again", async () => {
  watchSessionNotice();
  for (const session of ["first", "second"]) {
    startSession();
    endSession(`${session}: silahkan masuk`);
    endSession(`${session}: silahkan masuk`);
    const [notice, ...more] = openDialogs();
    expect(notice?.content).toMatchObject({ kind: "error", message: `${session}: silahkan masuk` });
    expect(more).toEqual([]);
    // As a tap beside it does.
    if (notice) await closeDialog(notice);
  }
});
