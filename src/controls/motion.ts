import type { CSSProperties } from "react";
import styles from "./motion.module.css";

type Motion = { className: string | undefined; style: CSSProperties };

/** Of a long list the last entries would come too late. */
const lastStep = 10;

const after = (className: string | undefined, tenths: number): Motion => ({
  className,
  style: { animationDelay: `${Math.round(100 * Math.min(tenths, lastStep))}ms` },
});

/** An entry of a list fades in while it rises into place, a moment after the one before it. */
export const rising = (position: number) => after(styles.rising, position + 1);

/** An entry of a menu fades in from the right. The first one, at 0, comes at once. */
export const sliding = (position: number) => after(styles.sliding, position);
