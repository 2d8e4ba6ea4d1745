import { showDialog } from "~/controls/dialogs/dialogs";
import { useNavigationState } from "~/core/navigationState";

/** Tells once why a session ended. */
export const watchSessionNotice = () =>
  useNavigationState.subscribe(({ sessionNotice: message }) => {
    if (!message) return;
    useNavigationState.setState({ sessionNotice: undefined });
    void showDialog({ kind: "error", title: "Error", message });
  });
