import { type ReactNode, useId } from "react";
import styles from "./GradientIcon.module.css";

type Props = {
  children: ReactNode;
  /** Name of a theme property, without "--". */
  gradient?: string;
  size?: number;
};

/** An icon filled with a gradient. The icon is a mask for the gradient, because CSS gradients can't fill SVG shapes. */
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
