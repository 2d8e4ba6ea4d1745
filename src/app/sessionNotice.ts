import { showDialog } from "~/controls/dialogs/dialogs";
import { hasOrphanedMoneyRequest } from "~/controls/useSiteMutation";
import { useNavigationState } from "~/core/navigationState";
import type { TextKey } from "~/core/texts/texts";

const whereToLook: TextKey = "moneyCutShort";

/** Tells once that a session has ended by itself, and where to look for money that was on its way. */
export const watchSessionNotice = () =>
  useNavigationState.subscribe(async ({ sessionNotice }) => {
    if (!sessionNotice) return;
    useNavigationState.setState({ sessionNotice: false });
    const rows = (await hasOrphanedMoneyRequest()) ? [whereToLook] : [];
    // Each site says it in words of its own, and in one language only.
    void showDialog({
      kind: "error",
      title: "Session Expired",
      message: "Silahkan masuk terlebih dahulu",
      rows,
    });
  });
