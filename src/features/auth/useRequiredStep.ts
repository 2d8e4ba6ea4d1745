import { useState } from "react";
import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useSiteMutation } from "~/controls/useSiteMutation";
import type { Reply } from "~/core/api/client";
import { type Outcome, resolveOutcome } from "~/core/api/outcome";
import { forcedPage } from "~/core/pageAfterLogin";
import { reloadProfile } from "~/core/profile";
import { sessionNumber } from "~/core/session";
import { reloadCommonViewData } from "~/core/site";
import type { TextKey } from "~/core/texts/texts";
import { goToNextRequiredPage } from "~/player/requiredSteps";

/**
 * Tells whether the site has what it demanded; if not, the player hears why, as with `acceptedOrWarn`. After a lost answer the
 * site is asked what it still wants. From then on all is `unsure`: the site may call a name taken that the player
 * himself has just taken.
 */
export const useRequiredStepCheck = () => {
  const [unsure, setUnsure] = useState(false);
  const isStepDone = async (answer: Outcome | undefined, title?: string): Promise<boolean> => {
    const lost = answer?.outcome === "unknown";
    if (lost) setUnsure(true);
    if (answer?.accepted || !(lost || unsure)) return acceptedOrWarn(answer, title);
    const [demand, session] = [forcedPage(), sessionNumber()];
    await Promise.allSettled([reloadCommonViewData(), reloadProfile()]);
    // The session is over. Nothing is demanded of a visitor, so that tells nothing.
    if (sessionNumber() !== session) return false;
    return forcedPage() !== demand || acceptedOrWarn(answer, title);
  };
  return [unsure, isStepDone] as const;
};

/** Sends what the site demands. The back office judges it; once it is content, the player goes on. */
export const useRequiredStep = () => {
  const [busy, send] = useSiteMutation("demand");
  const [, isStepDone] = useRequiredStepCheck();
  const sendStep = (
    request: () => Promise<Reply>,
    markDone: () => void,
    { done, unknown }: { done: TextKey; unknown: TextKey },
  ) =>
    send(async () => {
      const answer = await resolveOutcome(request(), { unknown });
      if (!(await isStepDone(answer))) return;
      markDone();
      const message = (answer?.accepted && answer.message) || done;
      showDialog({ kind: "success", message }).then(goToNextRequiredPage);
    });
  return [busy, sendStep] as const;
};
