import { showDialog, useDialogs } from "~/controls/dialogs/dialogs";

const load = () => import("./openGame");

/** Loads the code that opens games after the page that shows them, but before the player taps a game. */
export const preloadGameDialogs = () => {
  const timer = setTimeout(() => void load().catch(() => {}), 2000);
  return () => clearTimeout(timer);
};

export const withGameDialogs = async (open: (dialogs: Awaited<ReturnType<typeof load>>) => void) => {
  try {
    const dialogs = await load();
    // After a double tap, the dialog of the first tap is already open.
    if (!useDialogs.getState().dialogs.some((dialog) => dialog.open)) open(dialogs);
  } catch {
    const message = "Please check your network connectivity and try again";
    void showDialog({ kind: "message", title: "Connection Error", message });
  }
};
