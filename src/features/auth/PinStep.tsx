import { localised } from "~/core/texts/texts";
import type { Arrival } from "~/player/enter";
import { LogoutButton } from "~/player/LogoutButton";
import type { PinMode } from "~/player/nextStep";
import { PinPad } from "~/player/PinPad";
import { sendPin } from "~/player/sendPin";
import styles from "./PinStep.module.css";
import { useEntering, type Waiting } from "./useEntering";

type Props = { mode: PinMode; arrival: Arrival; onWaiting: (waiting: Waiting) => void };

export function PinStep({ mode, arrival, onWaiting }: Props) {
  const { busy, message, tryToEnter } = useEntering(onWaiting);
  const unknown = mode === "setup-pin" ? "pinOutcomeUnknown" : undefined;
  return (
    <div className={styles.step}>
      <PinPad
        mode={mode}
        busy={busy}
        message={message && localised(message)}
        onSubmit={(pin) => tryToEnter({ ...arrival, unknown }, () => sendPin(mode, pin))}
      >
        <LogoutButton className={styles.logout} disabled={busy} />
      </PinPad>
    </div>
  );
}
