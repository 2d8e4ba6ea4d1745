import { showDialog, useDialogs } from "~/controls/dialogs/dialogs";

const load = () => import("./openGame");

/** What opens games comes after the page that shows them, but before the first tap. */
export const preloadGameDialogs = () => {
  const timer = setTimeout(() => void load().catch(() => {}), 2000);
  return () => clearTimeout(timer);
};

export const withGameDialogs = async (open: (dialogs: Awaited<ReturnType<typeof load>>) => void) => {
  try {
    const dialogs = await load();
    // A quick second tap comes before the first one's dialog covers the page.
    if (!useDialogs.getState().dialogs.some((dialog) => dialog.open)) open(dialogs);
  } catch {
    const message = "Please check your network connectivity and try again";
    void showDialog({ kind: "message", title: "Connection Error", message });
  }
};
