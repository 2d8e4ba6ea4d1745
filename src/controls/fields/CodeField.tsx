import { OTPField } from "@base-ui/react/otp-field";
import { useEffect, useRef } from "react";
import { maxLength } from "~/core/fieldRules";
import { t } from "~/core/texts/texts";
import styles from "./CodeField.module.css";
import { FieldFrame, type FieldTexts } from "./FieldFrame";

type Props = FieldTexts & {
  value: string;
  onChange: (digits: string) => void;
  disabled?: boolean;
  /** Focuses the field, because the player has to type the code next. */
  takesFocus?: boolean;
};

const digitPositions = Array.from({ length: maxLength.code }, (_, place) => place + 1);

/**
 * Called after the last digit. Focusing the button closes the phone's keyboard, and on a physical keyboard Enter then
 * submits the form.
 */
const focusSubmitButton = () => {
  const { activeElement } = document;
  if (activeElement instanceof HTMLInputElement)
    activeElement.form?.querySelector<HTMLElement>("[type=submit]")?.focus();
};

/** Six boxes for a one-time code. A pasted or autofilled code is spread over them. */
export function CodeField({ value, onChange, disabled, takesFocus, ...frame }: Props) {
  const first = useRef<HTMLInputElement>(null);
  // Runs again when the form is no longer busy, because the player may have to type another code.
  useEffect(() => {
    if (takesFocus && !disabled) first.current?.focus();
  }, [takesFocus, disabled]);

  return (
    <FieldFrame {...frame}>
      {({ id, describedBy }) => (
        <OTPField.Root
          id={id}
          className={styles.boxes}
          length={maxLength.code}
          value={value}
          disabled={disabled}
          aria-describedby={describedBy}
          onValueChange={onChange}
          onValueComplete={focusSubmitButton}
        >
          {digitPositions.map((place) => (
            <OTPField.Input
              key={place}
              ref={place === 1 ? first : undefined}
              className={styles.box}
              aria-label={place > 1 ? t("Digit {place} of {all}", { place, all: maxLength.code }) : undefined}
            />
          ))}
        </OTPField.Root>
      )}
    </FieldFrame>
  );
}
