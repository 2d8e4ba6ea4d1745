import { type ReactNode, useId } from "react";
import styles from "./FieldFrame.module.css";

export type FieldTexts = {
  label?: ReactNode;
  /** The label is only read out; a hint or an icon says the same to the eye. */
  labelHidden?: boolean;
  error?: ReactNode;
  className?: string;
};

type Props = FieldTexts & {
  id?: string;
  children: (ids: { id: string; errorId: string | undefined }) => ReactNode;
};

/** What every field has around it: its label above, its error below. */
export function FieldFrame({ label, labelHidden, error, className = "", id: ownId, children }: Props) {
  const madeId = useId();
  const id = ownId ?? madeId;
  const errorId = error ? `${id}-error` : undefined;
  return (
    <div className={`${styles.frame} ${className}`}>
      {label && (
        <label htmlFor={id} className={labelHidden ? styles.unseen : styles.label}>
          {label}
        </label>
      )}
      {children({ id, errorId })}
      {error && (
        <p id={errorId} className={`text-error ${styles.error}`} role="alert">
          {error}
        </p>
      )}
    </div>
  );
}
