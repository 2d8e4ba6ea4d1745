import { useState } from "react";
import { agreed } from "~/controls/dialogs/agreed";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useChange } from "~/controls/useChange";
import { answerTo, type Outcome } from "~/core/api/answerTo";
import type { Reply } from "~/core/api/client";
import { forcedPage } from "~/core/pageAfterLogin";
import { reloadProfile } from "~/core/profile";
import { sessionNumber } from "~/core/session";
import { reloadCommonViewData } from "~/core/site";
import type { TextKey } from "~/core/texts/texts";
import { goOn } from "~/player/demands";

/**
 * Tells whether the site has what it demanded; if not, the player hears why, as with `agreed`. After a lost answer the
 * site is asked what it still wants. From then on all is `unsure`: the site may call a name taken that the player
 * himself has just taken.
 */
export const useGiven = () => {
  const [unsure, setUnsure] = useState(false);
  const isGiven = async (answer: Outcome | undefined, title?: string): Promise<boolean> => {
    const lost = answer?.outcome === "unknown";
    if (lost) setUnsure(true);
    if (answer?.accepted || !(lost || unsure)) return agreed(answer, title);
    const [demand, session] = [forcedPage(), sessionNumber()];
    await Promise.allSettled([reloadCommonViewData(), reloadProfile()]);
    // The session is over. Nothing is demanded of a visitor, so that tells nothing.
    if (sessionNumber() !== session) return false;
    return forcedPage() !== demand || agreed(answer, title);
  };
  return [unsure, isGiven] as const;
};

/** Sends what the site demands. The back office judges it; once it is content, the player goes on. */
export const useDemand = () => {
  const [busy, send] = useChange("demand");
  const [, isGiven] = useGiven();
  const give = (
    request: () => Promise<Reply>,
    given: () => void,
    { done, unknown }: { done: TextKey; unknown: TextKey },
  ) =>
    send(async () => {
      const answer = await answerTo(request(), { unknown });
      if (!(await isGiven(answer))) return;
      given();
      const message = (answer?.accepted && answer.message) || done;
      showDialog({ kind: "success", message }).then(goOn);
    });
  return [busy, give] as const;
};
