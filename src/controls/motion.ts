import type { CSSProperties } from "react";
import styles from "./motion.module.css";

/** What an element takes to move, beside a class of its own. */
type Motion = { className: string; style: CSSProperties };

/** Later entries don't wait longer than this one: they would come too late, and out of sight. */
const lastStep = 10;

const after = (tenths: number, ...classNames: (string | undefined)[]): Motion => ({
  className: classNames.filter(Boolean).join(" "),
  style: { animationDelay: `${Math.round(100 * Math.min(tenths, lastStep))}ms` },
});

/** An entry of a list fades in while it rises into place, a moment after the one before it. */
export const rising = (position: number, className?: string) =>
  position < lastStep ? after(position + 1, className, styles.rising) : { className };

/** An entry of a menu fades in from the right. The first one, at 0, comes at once. */
export const sliding = (position: number, className?: string) => after(position, className, styles.sliding);
