import type { Outcome } from "~/core/api/outcome";
import { showDialog } from "./dialogs";

/** Whether the site has agreed to what was sent. If not, the player hears why: as a warning, or under `title`. */
export const acceptedOrWarn = (answer: Outcome | undefined, title?: string): answer is Outcome => {
  if (!answer) return false;
  const { outcome, message = "" } = answer;
  if (outcome !== "accepted")
    void showDialog(title ? { kind: "message", title, message } : { kind: "warning", message });
  return outcome === "accepted";
};
