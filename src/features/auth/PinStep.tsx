import { LogoutButton } from "~/controls/LogoutButton";
import { PinPad } from "~/controls/PinPad";
import type { Arrival } from "~/core/completeLogin";
import type { PinMode } from "~/core/nextStep";
import { sendPin } from "~/core/sendPin";
import { localised } from "~/core/texts/texts";
import styles from "./PinStep.module.css";
import { useEntering, type Waiting } from "./useEntering";

type Props = { mode: PinMode; arrival: Arrival; onWaiting: (waiting: Waiting) => void };

export function PinStep({ mode, arrival, onWaiting }: Props) {
  const { busy, message, tryToEnter } = useEntering(onWaiting);
  return (
    <div className={styles.step}>
      <PinPad
        mode={mode}
        busy={busy}
        message={message && localised(message)}
        onSubmit={(pin) => tryToEnter(arrival, () => sendPin(mode, pin))}
      >
        <LogoutButton className={styles.logout} disabled={busy} />
      </PinPad>
    </div>
  );
}
