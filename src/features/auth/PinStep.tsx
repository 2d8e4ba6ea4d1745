import { useLayoutEffect, useRef } from "react";
import { focusByHeading } from "~/controls/focusByHeading";
import { localised } from "~/core/texts/texts";
import type { LoginAttempt } from "~/player/attemptLogin";
import { LogoutButton } from "~/player/LogoutButton";
import type { PinMode } from "~/player/nextStep";
import { PinPad } from "~/player/PinPad";
import { sendPin } from "~/player/sendPin";
import styles from "./PinStep.module.css";
import { type PendingLoginStep, useLoginStep } from "./useLoginStep";

type Props = { mode: PinMode; attempt: LoginAttempt; onNextStep: (waiting: PendingLoginStep) => void };

export function PinStep({ mode, attempt, onNextStep }: Props) {
  const { busy, message, sendLoginStep } = useLoginStep(onNextStep);
  const unknown = mode === "setup-pin" ? "pinOutcomeUnknown" : undefined;
  const box = useRef<HTMLDivElement>(null);
  // The focus has gone with the form before this one: without a new one nobody would hear that a PIN is wanted.
  useLayoutEffect(() => {
    if (box.current) focusByHeading(box.current);
  }, []);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset holds fields only
    <div ref={box} className={styles.step} role="group" tabIndex={-1}>
      <PinPad
        mode={mode}
        busy={busy}
        message={message && localised(message)}
        onSubmit={(pin) => sendLoginStep({ ...attempt, unknown }, () => sendPin(mode, pin))}
      >
        <LogoutButton className={styles.logout} disabled={busy} />
      </PinPad>
    </div>
  );
}
