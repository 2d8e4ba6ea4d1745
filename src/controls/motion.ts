import type { CSSProperties } from "react";
import styles from "./motion.module.css";

/** Props of an animated element. `className` includes the caller's class. */
type AnimationProps = { className: string; style: CSSProperties };

/** Maximum delay, in steps of 100 ms, so that the end of a long list doesn't appear too late. */
const maxDelay = 10;

const delayedAnimation = (steps: number, ...classNames: (string | undefined)[]): AnimationProps => ({
  className: classNames.filter(Boolean).join(" "),
  style: { animationDelay: `${Math.round(100 * Math.min(steps, maxDelay))}ms` },
});

/** The first ten entries of a list fade in while they move up, each 100 ms after the previous one. */
export const riseIn = (position: number, className?: string) =>
  position < maxDelay ? delayedAnimation(position + 1, className, styles.rising) : { className };

/** A menu entry fades in from the right, 100 ms after the previous one. Position 0 has no delay. */
export const slideIn = (position: number, className?: string) =>
  delayedAnimation(position, className, styles.sliding);
