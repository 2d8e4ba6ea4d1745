import { showDialog } from "~/controls/dialogs/dialogs";
import type { Outcome } from "~/core/api/outcome";
import { goToPageKey } from "~/core/goToPageKey";
import { refetchLater } from "./delayedRefetch";
import { money, useStatementType } from "./statementType";

/**
 * Tells what came of a request for money, wherever the player is by then: each by itself, with all that the site says
 * of single fields. If nobody knows, the button leads to the page that will tell, whatever he last searched for there.
 */
export const tellOutcome = async (
  { outcome, message = "", errors }: Outcome,
  truth?: "Transfer" | "History",
): Promise<void> => {
  const separate = { separate: true };
  if (outcome === "accepted") await showDialog({ kind: "success", message }, separate);
  else if (outcome === "unknown" && truth) {
    refetchLater();
    const goes = await showDialog(
      { kind: "message", title: "Alert", message, button: "Memeriksa" },
      separate,
    );
    if (!goes) return;
    if (truth === "History") useStatementType.setState({ type: money, foundAtOnce: true });
    goToPageKey(truth, { afresh: true });
  } else {
    // Where nobody knows, the errors are a crash's own words.
    const rows = outcome === "unknown" ? [] : errors.filter((error) => error !== message);
    await showDialog({ kind: rows.length > 0 ? "list" : "message", title: "Alert", message, rows }, separate);
  }
};
