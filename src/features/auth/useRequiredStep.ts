import { useState } from "react";
import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useSiteMutation } from "~/controls/useSiteMutation";
import type { ApiResponse } from "~/core/api/client";
import { type Outcome, resolveOutcome } from "~/core/api/outcome";
import { requiredPage } from "~/core/pageAfterLogin";
import { reloadProfile } from "~/core/profile";
import { sessionNumber } from "~/core/session";
import { reloadCommonViewData } from "~/core/site";
import type { TextKey } from "~/core/texts/texts";
import { goToNextRequiredPage } from "~/player/requiredSteps";

/**
 * Returns `outcomeUnknown` and the function `checkStepDone`. If the step isn't done, `checkStepDone` shows the reason,
 * unless the session has ended. After an unknown outcome, the site's requirements are reloaded, because they show
 * whether the step is done. From then on, the requirements are also reloaded after a refusal, because the back office
 * may report the player's own new details as taken.
 */
export const useRequiredStepCheck = () => {
  const [outcomeUnknown, setOutcomeUnknown] = useState(false);
  const checkStepDone = async (result: Outcome | undefined, title?: string): Promise<boolean> => {
    const isUnknown = result?.outcome === "unknown";
    if (isUnknown) setOutcomeUnknown(true);
    if (result?.accepted || !(isUnknown || outcomeUnknown)) return acceptedOrWarn(result, title);
    const [page, session] = [requiredPage(), sessionNumber()];
    await Promise.allSettled([reloadCommonViewData(), reloadProfile()]);
    // After the end of the session, the requirements say nothing about this step, because guests have none.
    if (sessionNumber() !== session) return false;
    return requiredPage() !== page || acceptedOrWarn(result, title);
  };
  return [outcomeUnknown, checkStepDone] as const;
};

/** Sends the data of a required step without validating the fields. When the step is done, opens the next page. */
export const useRequiredStep = () => {
  const [busy, send] = useSiteMutation("requiredStep");
  const [, isStepDone] = useRequiredStepCheck();
  const sendStep = (
    request: () => Promise<ApiResponse>,
    markDone: () => void,
    { done, unknown }: { done: TextKey; unknown: TextKey },
  ) =>
    send(async () => {
      const result = await resolveOutcome(request(), { unknownMessage: unknown });
      if (!(await isStepDone(result))) return;
      markDone();
      const message = (result?.accepted && result.message) || done;
      showDialog({ kind: "success", message }).then(goToNextRequiredPage);
    });
  return [busy, sendStep] as const;
};
