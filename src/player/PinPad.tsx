import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { Button } from "~/controls/Button";
import { intoView } from "~/controls/intoView";
import { useBlockTapsOn } from "~/controls/layers";
import { showToast } from "~/controls/toast";
import { t } from "~/core/texts/texts";
import type { PinMode } from "./nextStep";
import styles from "./PinPad.module.css";

type Props = {
  mode: PinMode;
  busy: boolean;
  /** Why the last PIN was refused, ready to be shown. */
  message?: string;
  onSubmit: (pin: string) => void;
  /** Below the keys. */
  children?: ReactNode;
};

const pinLength = 6;
const places = Array.from({ length: pinLength }, (_, place) => place);
const digits = ["1", "2", "3", "4", "5", "6", "7", "8", "9"];

/** Six digits and a pad to type them on; a keyboard does as well. What was typed is forgotten with the pad. */
export function PinPad({ mode, busy, message, onSubmit, children }: Props) {
  const [pin, setPin] = useState("");
  // After a refusal the player can take digits back and mend the PIN; a new digit begins a new PIN.
  const [sent, setSent] = useState(false);
  const pad = useRef<HTMLDivElement>(null);
  useBlockTapsOn(message);

  const change = (digits: string) => {
    setPin(digits.slice(0, pinLength));
    setSent(false);
  };
  const enter = (digit: string) => change((sent ? "" : pin) + digit);
  const takeBack = () => change(pin.slice(0, -1));
  const submit = () => {
    if (pin.length < pinLength) return showToast(t("Please fill out this field"));
    setSent(true);
    onSubmit(pin);
  };

  const onKey = useEffectEvent((event: KeyboardEvent) => {
    const { key, target } = event;
    // Leaves alone keys that are meant for something else: a dialog over the pad, for example.
    const meant = target instanceof Node && (target.contains(pad.current) || pad.current?.contains(target));
    if (!meant || busy || event.ctrlKey || event.metaKey || event.altKey) return;
    if (/^\d$/.test(key)) enter(key);
    else if (key === "Backspace") takeBack();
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
        {places.map((place) => (
          <span key={place} className={styles.cell}>
            {/* Whoever chooses a PIN types it once: a slip that he can't see would lock him out. */}
            {mode === "setup-pin" ? pin[place] : pin[place] && "●"}
          </span>
        ))}
      </div>
      <div className={styles.keys}>
        {digits.map((digit) => (
          <Button key={digit} className={styles.digit} disabled={busy} onClick={() => enter(digit)}>
            {digit}
          </Button>
        ))}
        <Button className={styles.reset} disabled={busy} onClick={takeBack}>
          {t("delete")}
        </Button>
        <Button className={styles.digit} disabled={busy} onClick={() => enter("0")}>
          0
        </Button>
        <Button className={styles.submit} busy={busy} onClick={submit}>
          {t("SubmitHint")}
        </Button>
      </div>
      {/* The words go with the digits that they were about. Their room stays, or keys would move beneath a finger. */}
      {message && (
        <p ref={intoView} className={`${styles.message} ${sent ? "" : styles.past}`} role="alert">
          {message}
        </p>
      )}
      {children}
    </div>
  );
}
