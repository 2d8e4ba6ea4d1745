import { useState } from "react";
import { useSending } from "~/controls/useSending";
import type { Reply } from "~/core/api/client";
import { type Arrival, enter } from "~/player/enter";
import type { NextStep } from "~/player/nextStep";

/** PIN or code: what is left before somebody is in. */
export type Waiting = { step: Extract<NextStep, { kind: "pin" | "code" }>; arrival: Arrival };

/** Sends what may let somebody in. `message` tells why it didn't: a key, or the back office's words. */
export const useEntering = (onWaiting: (waiting: Waiting) => void) => {
  const [busy, send] = useSending();
  const [message, setMessage] = useState<string>();

  const tryToEnter = (
    arrival: Arrival,
    request: () => Promise<Reply>,
    onRefused?: (message: string) => unknown,
  ) =>
    send(async () => {
      setMessage(undefined);
      const step = await enter(request, arrival);
      if (step?.kind === "refused") {
        setMessage(step.message);
        await onRefused?.(step.message);
      } else if (step && step.kind !== "in") {
        const { passwordChange } = step;
        const next = { registered: false, unknown: undefined, halfway: true, passwordChange };
        onWaiting({ step, arrival: { ...arrival, ...next } });
      }
    });

  return { busy, message, tryToEnter };
};
