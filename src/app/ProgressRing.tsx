/*
 * Draws two concentric arcs that fill up to `percent` around the given content.
 */
import type { ReactNode } from "react";
import styles from "./ProgressRing.module.css";

type Props = { percent: number; done?: boolean; children: ReactNode };

/**
 * A `pathLength` of 100 makes dash lengths percentages, whatever the radius: 25 gives `25 100`, a
 * quarter drawn and the rest gap. `done` only changes the styling and isn't derived from
 * `percent`.
 */
export function ProgressRing({ percent, done = false, children }: Props) {
  return (
    <div className={`${styles.ring} ${done ? styles.done : ""}`}>
      <svg viewBox="0 0 200 200" aria-hidden="true">
        <circle className={styles.track} cx="100" cy="100" r="85" />
        <circle
          className={styles.arc}
          cx="100"
          cy="100"
          r="85"
          pathLength="100"
          strokeDasharray={`${percent} 100`}
        />
        <circle
          className={styles.band}
          cx="100"
          cy="100"
          r="77.5"
          pathLength="100"
          strokeDasharray={`${percent} 100`}
        />
      </svg>
      <span className={styles.content}>{children}</span>
    </div>
  );
}
