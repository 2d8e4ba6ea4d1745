import { useState } from "react";
import { useSingleTask } from "~/controls/useSingleTask";
import type { ApiResponse } from "~/core/api/client";
import { attemptLogin, type LoginAttempt } from "~/player/attemptLogin";
import type { NextStep } from "~/player/nextStep";

/** PIN or code that the player still has to enter. */
export type PendingLoginStep = { step: Extract<NextStep, { kind: "pin" | "code" }>; attempt: LoginAttempt };

/**
 * Returns a function that sends a login request. `message` is the reason for a refusal: a translation key or a back
 * office message.
 */
export const useLoginStep = (onNextStep: (pendingStep: PendingLoginStep) => void) => {
  const [busy, send] = useSingleTask();
  const [message, setMessage] = useState<string>();

  const sendLoginStep = (
    attempt: LoginAttempt,
    request: () => Promise<ApiResponse>,
    onRefused?: (message: string) => unknown,
  ) =>
    send(async () => {
      setMessage(undefined);
      const step = await attemptLogin(request, attempt);
      if (step?.kind === "refused") {
        setMessage(step.message);
        await onRefused?.(step.message);
      } else if (step && step.kind !== "loggedIn") {
        const { passwordChange } = step;
        const next = { registered: false, unknownMessage: undefined, isSecondStep: true, passwordChange };
        onNextStep({ step, attempt: { ...attempt, ...next } });
      }
    });

  return { busy, message, sendLoginStep };
};
