import { type ReactNode, useId } from "react";
import styles from "./GradientIcon.module.css";

type Props = {
  children: ReactNode;
  /** Name of a colour of the theme. */
  gradient?: string;
  size?: number;
};

/** An icon filled with a gradient. A mask cuts it out, for CSS can't paint a drawing with a gradient. */
export function GradientIcon({ children, gradient = "home-stat-icon-shader", size = 65 }: Props) {
  const id = useId();
  return (
    <svg className={styles.box} width={size} height={size} viewBox="0 0 65 65" aria-hidden="true">
      <mask id={id}>
        <g className={styles.shape}>{children}</g>
      </mask>
      <foreignObject width="65" height="65" mask={`url(#${id})`}>
        <div className={styles.fill} style={{ background: `var(--${gradient})` }} />
      </foreignObject>
    </svg>
  );
}
