import type { ReactElement } from "react";
import { closeDialog, openDialog, useDialogs } from "./dialogs";

/** Shows a pop-up over the page. `popup` gets a function that closes it, and `closed` resolves when it has closed. */
export const openPopup = (
  popup: (close: () => void) => ReactElement,
  options?: { ignoreOutsideTap?: boolean; blurred?: boolean },
) => {
  const close = () => {
    if (dialog) void closeDialog(dialog);
  };
  const closed = openDialog({ kind: "popup", popup: popup(close) }, options);
  const dialog = useDialogs.getState().dialogs.at(-1);
  return { close, closed };
};

/** Closes all pop-ups, so that the player sees the page that a link in a pop-up has opened. */
export const closePopups = () => {
  for (const dialog of useDialogs.getState().dialogs)
    if (dialog.content.kind === "popup") void closeDialog(dialog);
};
