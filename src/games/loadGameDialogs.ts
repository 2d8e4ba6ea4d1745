import { showDialog, useDialogs } from "~/controls/dialogs/dialogs";

const loadDialogs = () => import("./openGame");

/**
 * Preloads the code that opens games, so that a tap on a game doesn't have to wait for it. Starts after two seconds,
 * because the page itself has to load first.
 */
export const preloadGameDialogs = () => {
  const timer = setTimeout(() => void loadDialogs().catch(() => {}), 2000);
  return () => clearTimeout(timer);
};

export const withGameDialogs = async (open: (dialogs: Awaited<ReturnType<typeof loadDialogs>>) => void) => {
  try {
    const dialogs = await loadDialogs();
    // Opens nothing if a dialog is already open. After a double tap, that is the dialog of the first tap.
    if (!useDialogs.getState().dialogs.some((dialog) => dialog.open)) open(dialogs);
  } catch {
    const message = "Please check your network connectivity and try again";
    void showDialog({ kind: "message", title: "Connection Error", message });
  }
};
