/*
 * Wraps a native checkbox in its label, so that a tap on the text toggles it too, and gives the
 * caller the new boolean instead of the event.
 */
import type { ComponentProps, ReactNode } from "react";
import styles from "./CheckBox.module.css";

type Props = Omit<ComponentProps<"input">, "type" | "value" | "onChange" | "className"> & {
  checked: boolean;
  onChange: (checked: boolean) => void;
  className?: string;
  /** The label. Without it, set `aria-label`. */
  children?: ReactNode;
};

/**
 * `className` goes to the label, all other props to the input.
 */
export function CheckBox({ onChange, className = "", children, ...input }: Props) {
  return (
    <label className={`${styles.line} ${className}`}>
      <input
        {...input}
        type="checkbox"
        className={styles.box}
        onChange={(event) => onChange(event.currentTarget.checked)}
      />
      {children && <span>{children}</span>}
    </label>
  );
}
