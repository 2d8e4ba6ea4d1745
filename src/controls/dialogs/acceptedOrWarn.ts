import type { Outcome } from "~/core/api/outcome";
import { showDialog } from "./dialogs";

/** Whether a write request was accepted. Other outcomes are shown as a warning, or as a message titled `title`. */
export const acceptedOrWarn = (result: Outcome | undefined, title?: string): result is Outcome => {
  if (!result) return false;
  const { outcome, message = "" } = result;
  if (outcome !== "accepted")
    void showDialog(title ? { kind: "message", title, message } : { kind: "warning", message });
  return outcome === "accepted";
};
