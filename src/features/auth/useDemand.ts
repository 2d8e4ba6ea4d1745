import { agreed } from "~/controls/dialogs/agreed";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useChange } from "~/controls/useChange";
import { answerTo } from "~/core/api/answerTo";
import type { Reply } from "~/core/api/client";
import { goOn } from "~/core/demands";
import { forcedPage } from "~/core/pageAfterLogin";
import { reloadProfile } from "~/core/profile";
import { sessionNumber } from "~/core/session";
import type { TextKey } from "~/core/texts/texts";

/** Sends what the site demands. The back office judges it; once it is content, the player goes on. */
export const useDemand = () => {
  const [busy, send] = useChange("demand");
  const give = (
    request: () => Promise<Reply>,
    given: () => void,
    { done, unknown }: { done: TextKey; unknown: TextKey },
  ) =>
    send(async () => {
      const demand = forcedPage();
      const session = sessionNumber();
      const answer = await answerTo(request(), { unknown });
      if (answer?.outcome === "unknown") {
        // The profile may tell that the site wants it no longer.
        await reloadProfile().catch(() => {});
        // Of a visitor nothing is demanded, which tells nothing.
        if (sessionNumber() !== session) return;
        if (forcedPage() === demand) return void showDialog({ kind: "warning", message: unknown }).then(goOn);
      } else if (!agreed(answer)) return;
      given();
      const message = (answer.accepted && answer.message) || done;
      showDialog({ kind: "success", message }).then(goOn);
    });
  return [busy, give] as const;
};
