import type { ComponentProps } from "react";
import type { IconType } from "react-icons";
import styles from "./IconButton.module.css";

type Props = Omit<ComponentProps<"button">, "aria-label" | "children"> & {
  icon: IconType;
  /** Accessible name. */
  label: string;
};

/** A button with only an icon, large enough for a thumb. Callers define its colours. */
export function IconButton({ icon: Icon, label, className = "", ...rest }: Props) {
  return (
    <button type="button" {...rest} className={`${styles.button} ${className}`} aria-label={label}>
      <Icon aria-hidden="true" />
    </button>
  );
}
