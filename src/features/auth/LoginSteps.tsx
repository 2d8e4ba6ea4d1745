import { useState } from "react";
import { CodeStep } from "./CodeStep";
import { PinStep } from "./PinStep";
import type { PendingLoginStep } from "./useLoginStep";

/** PIN and code, in the order in which the site asks for them. The last one lets the player in. */
export function LoginSteps({ first }: { first: PendingLoginStep }) {
  const [waiting, setWaiting] = useState(first);
  const { step, attempt } = waiting;
  return step.kind === "pin" ? (
    <PinStep key={step.mode} mode={step.mode} attempt={attempt} onNextStep={setWaiting} />
  ) : (
    <CodeStep attempt={attempt} onNextStep={setWaiting} />
  );
}
