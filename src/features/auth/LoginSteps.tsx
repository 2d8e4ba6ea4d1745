import { useState } from "react";
import { CodeStep } from "./CodeStep";
import { PinStep } from "./PinStep";
import type { PendingLoginStep } from "./useLoginStep";

/** Asks for a PIN or a code until the login is complete. The back office decides the order. */
export function LoginSteps({ first }: { first: PendingLoginStep }) {
  const [pendingStep, setPendingStep] = useState(first);
  const { step, attempt } = pendingStep;
  return step.kind === "pin" ? (
    <PinStep key={step.mode} mode={step.mode} attempt={attempt} onNextStep={setPendingStep} />
  ) : (
    <CodeStep attempt={attempt} onNextStep={setPendingStep} />
  );
}
