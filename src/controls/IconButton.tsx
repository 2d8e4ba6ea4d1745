import type { ComponentProps } from "react";
import type { IconType } from "react-icons";
import styles from "./IconButton.module.css";

type Props = Omit<ComponentProps<"button">, "aria-label" | "children"> & {
  icon: IconType;
  /** What it does, for those who don't see the icon. */
  label: string;
};

/** An icon that does something. Large enough for a thumb; its colours are the caller's. */
export function IconButton({ icon: Icon, label, className = "", ...rest }: Props) {
  return (
    <button type="button" {...rest} className={`${styles.button} ${className}`} aria-label={label}>
      <Icon aria-hidden="true" />
    </button>
  );
}
