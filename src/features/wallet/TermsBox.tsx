/*
 * Renders a controlled checkbox with its label passed in as children, and below it an error
 * announced as an alert; the accepted state stays with the parent.
 */
import type { ComponentProps, ReactNode } from "react";
import { CheckBox } from "~/controls/fields/CheckBox";
import styles from "./TermsBox.module.css";

type Props = {
  value: boolean;
  onChange: (accepted: boolean) => void;
  /**
   * Any truthy value both marks the checkbox as invalid and shows the alert.
   */
  error?: ReactNode;
  inputRef: ComponentProps<"input">["ref"];
  children: ReactNode;
};

/** What a player has to accept before his money moves. */
export function TermsBox({ value, onChange, error, inputRef, children }: Props) {
  return (
    <div className={`readable ${styles.terms}`}>
      <CheckBox checked={value} onChange={onChange} ref={inputRef} aria-invalid={!!error}>
        {children}
      </CheckBox>
      {error && (
        <p className={`readable text-error ${styles.error}`} role="alert">
          {error}
        </p>
      )}
    </div>
  );
}
