import { showDialog } from "~/controls/dialogs/dialogs";
import { isMoneyCutShort } from "~/controls/useChange";
import { useNavigationState } from "~/core/navigationState";
import type { TextKey } from "~/core/texts/texts";

const whereToLook: TextKey = "moneyCutShort";

/** Tells once why a session ended, and where to look for money that was on its way. */
export const watchSessionNotice = () =>
  useNavigationState.subscribe(({ sessionNotice: message }) => {
    if (!message) return;
    useNavigationState.setState({ sessionNotice: undefined });
    // A request for money that has itself ended the session is over a moment later: nothing has moved.
    setTimeout(() => {
      const rows = isMoneyCutShort() ? [whereToLook] : [];
      void showDialog({ kind: "error", title: "Error", message, rows });
    });
  });
