import { type ReactNode, useId } from "react";
import styles from "./FieldFrame.module.css";

export type FieldTexts = {
  label?: ReactNode;
  /** The label is only read out; a hint or an icon says the same to the eye. */
  labelHidden?: boolean;
  /** Read out with the field when that gets the focus. By itself it would interrupt at the first letter typed. */
  error?: ReactNode;
  /** Stands below the field, whatever is in it. */
  note?: ReactNode;
  /** The note is only read out. */
  noteHidden?: boolean;
  className?: string;
};

type Props = FieldTexts & {
  id?: string;
  children: (ids: { id: string; describedBy: string | undefined }) => ReactNode;
};

/** What every field has around it: its label above, its error and what else is said of it below. */
export function FieldFrame({
  label,
  labelHidden,
  error,
  note,
  noteHidden,
  className = "",
  id: ownId,
  children,
}: Props) {
  const madeId = useId();
  const id = ownId ?? madeId;
  const errorId = error ? `${id}-error` : undefined;
  const noteId = note ? `${id}-note` : undefined;
  return (
    <div className={`${styles.frame} ${className}`}>
      {label && (
        <label htmlFor={id} className={labelHidden ? "visually-hidden" : styles.label}>
          {label}
        </label>
      )}
      {children({ id, describedBy: [errorId, noteId].filter(Boolean).join(" ") || undefined })}
      {error && (
        <p id={errorId} className={`readable text-error ${styles.error}`}>
          {error}
        </p>
      )}
      {note && (
        <div id={noteId} className={noteHidden ? "visually-hidden" : styles.note}>
          {note}
        </div>
      )}
    </div>
  );
}
