import { useState } from "react";
import { CodeStep } from "./CodeStep";
import { PinStep } from "./PinStep";
import type { Waiting } from "./useEntering";

/** PIN and code, in the order in which the site asks for them. The last one lets the player in. */
export function StepsIn({ first }: { first: Waiting }) {
  const [waiting, setWaiting] = useState(first);
  const { step, arrival } = waiting;
  return step.kind === "pin" ? (
    <PinStep key={step.mode} mode={step.mode} arrival={arrival} onWaiting={setWaiting} />
  ) : (
    <CodeStep arrival={arrival} onWaiting={setWaiting} />
  );
}
