import { type ComponentProps, useLayoutEffect } from "react";
import styles from "./Button.module.css";
import { keepFocus } from "./focusPlace";

type Props = ComponentProps<"button"> & { busy?: boolean };

/** While busy it can't be pressed and keeps its width. It has no look of its own: callers paint it. */
export function Button({ busy = false, disabled = false, className = "", children, ...rest }: Props) {
  useLayoutEffect(() => (busy ? keepFocus() : undefined), [busy]);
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
