import { type ReactNode, type Ref, useId } from "react";
import { CheckBox } from "./CheckBox";
import styles from "./TermsBox.module.css";

type Props = {
  value: boolean;
  onChange: (accepted: boolean) => void;
  error?: ReactNode;
  inputRef: Ref<HTMLInputElement>;
  className?: string;
  children: ReactNode;
};

/** Checkbox for terms that have to be accepted before the form is sent. Takes the `props` of `useField`. */
export function TermsBox({ value, onChange, error, inputRef, className, children }: Props) {
  const errorId = useId();
  return (
    <div className={className}>
      <CheckBox
        checked={value}
        onChange={onChange}
        ref={inputRef}
        aria-invalid={!!error}
        aria-describedby={error ? errorId : undefined}
      >
        {children}
      </CheckBox>
      {error && (
        <p id={errorId} className={`readable text-error ${styles.error}`}>
          {error}
        </p>
      )}
    </div>
  );
}
