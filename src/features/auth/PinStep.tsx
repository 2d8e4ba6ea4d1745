import { useLayoutEffect, useRef } from "react";
import { focusContent } from "~/controls/focusContent";
import { localised } from "~/core/texts/texts";
import type { LoginAttempt } from "~/player/attemptLogin";
import { LogoutButton } from "~/player/LogoutButton";
import type { PinMode } from "~/player/nextStep";
import { PinPad } from "~/player/PinPad";
import { sendPin } from "~/player/sendPin";
import styles from "./PinStep.module.css";
import { type PendingLoginStep, useLoginStep } from "./useLoginStep";

type Props = { mode: PinMode; attempt: LoginAttempt; onNextStep: (pendingStep: PendingLoginStep) => void };

export function PinStep({ mode, attempt, onNextStep }: Props) {
  const { busy, message, sendLoginStep } = useLoginStep(onNextStep);
  const unknownMessage = mode === "setup-pin" ? "pinOutcomeUnknown" : undefined;
  const box = useRef<HTMLDivElement>(null);
  // Moves the focus to the PIN step, because screen readers wouldn't announce the step otherwise.
  useLayoutEffect(() => {
    if (box.current) focusContent(box.current);
  }, []);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is only for form fields
    <div ref={box} className={styles.step} role="group" tabIndex={-1}>
      <PinPad
        mode={mode}
        busy={busy}
        message={message && localised(message)}
        onSubmit={(pin) => sendLoginStep({ ...attempt, unknownMessage }, () => sendPin(mode, pin))}
      >
        <LogoutButton className={styles.logout} disabled={busy} />
      </PinPad>
    </div>
  );
}
