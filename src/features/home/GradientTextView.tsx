/*
 * Draws text with a theme gradient by handing the gradient's name to the stylesheet as
 * `--text-gradient`.
 */
import type { CSSProperties, ReactNode } from "react";
import styles from "./GradientTextView.module.css";

type Props = {
  children: ReactNode;
  /** Name of a theme property, without "--". */
  gradient?: string;
};

export function GradientTextView({ children, gradient = "highlight-gradient" }: Props) {
  // The cast is needed because `CSSProperties` doesn't know custom properties.
  const style = { "--text-gradient": `var(--${gradient})` } as CSSProperties;
  return (
    <span className={styles.text} style={style}>
      {children}
    </span>
  );
}
