import { type ComponentProps, useLayoutEffect } from "react";
import styles from "./Button.module.css";
import { prepareFocusRestore } from "./rememberFocus";

type Props = ComponentProps<"button"> & { busy?: boolean };

/** While `busy`, the button is disabled and keeps its width. Callers define its colours. */
export function Button({ busy = false, disabled = false, className = "", children, ...rest }: Props) {
  useLayoutEffect(() => (busy ? prepareFocusRestore() : undefined), [busy]);
  return (
    <button
      type="button"
      {...rest}
      className={`${styles.button} ${busy ? styles.busy : ""} ${className}`}
      disabled={disabled || busy}
      aria-busy={busy}
    >
      {children}
    </button>
  );
}
