import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { Button } from "~/controls/Button";
import { useBlockTapsOnMessage } from "~/controls/layers";
import { scrollIntoView } from "~/controls/scrollIntoView";
import { showToast } from "~/controls/toast";
import { t } from "~/core/texts/texts";
import type { PinMode } from "./nextStep";
import styles from "./PinPad.module.css";

type Props = {
  mode: PinMode;
  busy: boolean;
  /** Reason for the refusal of the last PIN, already translated. */
  message?: string;
  onSubmit: (pin: string) => void;
  /** Shown below the keys. */
  children?: ReactNode;
};

const pinLength = 6;
const positions = Array.from({ length: pinLength }, (_, position) => position);
const digits = ["1", "2", "3", "4", "5", "6", "7", "8", "9"];

/**
 * Field for a six-digit PIN, with an on-screen keypad that also accepts keyboard input. The digits are lost on unmount.
 */
export function PinPad({ mode, busy, message, onSubmit, children }: Props) {
  const [pin, setPin] = useState("");
  // Whether the shown digits have been submitted. If they are refused, the next digit starts a new PIN, unless the
  // player first deletes a digit to correct the PIN.
  const [isSent, setIsSent] = useState(false);
  const pad = useRef<HTMLDivElement>(null);
  useBlockTapsOnMessage(message);

  const changePin = (digits: string) => {
    setPin(digits.slice(0, pinLength));
    setIsSent(false);
  };
  const addDigit = (digit: string) => changePin((isSent ? "" : pin) + digit);
  const deleteDigit = () => changePin(pin.slice(0, -1));
  const submit = () => {
    if (pin.length < pinLength) return showToast(t("Please fill out this field"));
    setIsSent(true);
    onSubmit(pin);
  };

  const onKey = useEffectEvent((event: KeyboardEvent) => {
    const { key, target } = event;
    // Ignore keys that are meant for another element, for example a dialog in front of the keypad.
    const isForPinPad =
      target instanceof Node && (target.contains(pad.current) || pad.current?.contains(target));
    if (!isForPinPad || busy || event.ctrlKey || event.metaKey || event.altKey) return;
    if (/^\d$/.test(key)) addDigit(key);
    else if (key === "Backspace") deleteDigit();
    else if (key === "Enter" && !(target instanceof HTMLButtonElement)) submit();
  });
  useEffect(() => {
    const listener = (event: KeyboardEvent) => onKey(event);
    addEventListener("keydown", listener);
    return () => removeEventListener("keydown", listener);
  }, []);

  return (
    <div ref={pad} className={styles.pad}>
      <h2 className={styles.title}>{t("securePin")}</h2>
      <p className={styles.caption}>{t(mode === "setup-pin" ? "securePinMsg" : "securePinCaption")}</p>
      <div
        className={styles.cells}
        role="status"
        aria-label={t("{typed} of {all} digits", { typed: pin.length, all: pinLength })}
      >
        {positions.map((position) => (
          <span key={position} className={styles.cell}>
            {/* A new PIN is only typed once, so show it. A typo that the player can't see would lock them out. */}
            {mode === "setup-pin" ? pin[position] : pin[position] && "●"}
          </span>
        ))}
      </div>
      <div className={styles.keys}>
        {digits.map((digit) => (
          <Button key={digit} className={styles.digit} disabled={busy} onClick={() => addDigit(digit)}>
            {digit}
          </Button>
        ))}
        <Button className={styles.reset} disabled={busy} onClick={deleteDigit}>
          {t("delete")}
        </Button>
        <Button className={styles.digit} disabled={busy} onClick={() => addDigit("0")}>
          0
        </Button>
        <Button className={styles.submit} busy={busy} onClick={submit}>
          {t("SubmitHint")}
        </Button>
      </div>
      {/* Hide the message when the digits change. Keep its space, because the keys would otherwise move under the
         player's finger. */}
      {message && (
        <p ref={scrollIntoView} className={`${styles.message} ${isSent ? "" : styles.outdated}`} role="alert">
          {message}
        </p>
      )}
      {children}
    </div>
  );
}
