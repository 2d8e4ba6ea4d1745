import { type ReactNode, useId } from "react";
import styles from "./FieldFrame.module.css";

export type FieldTexts = {
  label?: ReactNode;
  /** Shows the label only to screen readers, if a placeholder or an icon says the same. */
  labelHidden?: boolean;
  /**
   * Error message, announced when the field gets the focus. A live region would interrupt the player at the first
   * character.
   */
  error?: ReactNode;
  /** Hint below the field. It stays while there is an error. */
  note?: ReactNode;
  /** Shows the note only to screen readers. */
  noteHidden?: boolean;
  className?: string;
};

type Props = FieldTexts & {
  id?: string;
  children: (ids: { id: string; describedBy: string | undefined }) => ReactNode;
};

/** Wraps a field with its label above and its error and note below. */
export function FieldFrame({
  label,
  labelHidden,
  error,
  note,
  noteHidden,
  className = "",
  id: givenId,
  children,
}: Props) {
  const generatedId = useId();
  const id = givenId ?? generatedId;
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
