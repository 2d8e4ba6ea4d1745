import type { ReactElement } from "react";
import { closeDialog, openDialog, useDialogs } from "./dialogs";

/**
 * Shows `popup`, which gets the way to close it, over the page. `closed` tells when it has gone, however that came.
 * `ignoreOutsideTap`: a tap beside it does nothing. `blurred`: what lies behind it loses its outlines.
 */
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

/** For a link in a pop-up that leads to a page beneath it. */
export const closePopups = () => {
  for (const dialog of useDialogs.getState().dialogs)
    if (dialog.content.kind === "popup") void closeDialog(dialog);
};
