import { type ReactNode, useId } from "react";
import styles from "./GradientIcon.module.css";

/** An icon filled with the theme's gradient. A mask cuts it out, for CSS can't paint a drawing with a gradient. */
export function GradientIcon({ children }: { children: ReactNode }) {
  const id = useId();
  return (
    <svg className={styles.box} viewBox="0 0 65 65" aria-hidden="true">
      <mask id={id}>
        <g className={styles.shape}>{children}</g>
      </mask>
      <foreignObject width="65" height="65" mask={`url(#${id})`}>
        <div className={styles.fill} />
      </foreignObject>
    </svg>
  );
}
