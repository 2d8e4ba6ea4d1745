import { useState } from "react";
import { useSending } from "~/controls/useSending";
import type { Reply } from "~/core/api/client";
import { attemptLogin, type LoginAttempt } from "~/player/attemptLogin";
import type { NextStep } from "~/player/nextStep";

/** PIN or code: what is left before somebody is in. */
export type PendingLoginStep = { step: Extract<NextStep, { kind: "pin" | "code" }>; attempt: LoginAttempt };

/** Sends what may let somebody in. `message` tells why it didn't: a key, or the back office's words. */
export const useLoginStep = (onNextStep: (waiting: PendingLoginStep) => void) => {
  const [busy, send] = useSending();
  const [message, setMessage] = useState<string>();

  const sendLoginStep = (
    attempt: LoginAttempt,
    request: () => Promise<Reply>,
    onRefused?: (message: string) => unknown,
  ) =>
    send(async () => {
      setMessage(undefined);
      const step = await attemptLogin(request, attempt);
      if (step?.kind === "refused") {
        setMessage(step.message);
        await onRefused?.(step.message);
      } else if (step && step.kind !== "in") {
        const { passwordChange } = step;
        const next = { registered: false, unknown: undefined, halfway: true, passwordChange };
        onNextStep({ step, attempt: { ...attempt, ...next } });
      }
    });

  return { busy, message, sendLoginStep };
};
