import { showDialog } from "~/controls/dialogs/dialogs";
import { hasOrphanedMoneyRequest } from "~/controls/useSiteMutation";
import { useNavigationState } from "~/core/navigationState";
import type { TextKey } from "~/core/texts/texts";

const pendingMoneyMessage: TextKey = "moneyCutShort";

/** Shows a notice when a session has expired. It says where to check money requests that were still pending. */
export const watchSessionNotice = () =>
  useNavigationState.subscribe(async ({ sessionNotice }) => {
    if (!sessionNotice) return;
    useNavigationState.setState({ sessionNotice: false });
    const rows = (await hasOrphanedMoneyRequest()) ? [pendingMoneyMessage] : [];
    // The site's own message isn't used, because it differs between sites and exists in one language only.
    void showDialog({
      kind: "error",
      title: "Session Expired",
      message: "Silahkan masuk terlebih dahulu",
      rows,
    });
  });
