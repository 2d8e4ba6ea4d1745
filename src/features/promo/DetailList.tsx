import type { ReactNode } from "react";
import styles from "./DetailList.module.css";

/** What is known of a promotion or bonus: names on the left, figures on the right. */
export const DetailList = ({ children }: { children: ReactNode }) => (
  <dl className={styles.list}>{children}</dl>
);

type FigureProps = { name: string; below?: boolean; children: ReactNode };

/** `below`: long figures have a line of their own. */
export function DetailRow({ name, below, children }: FigureProps) {
  return (
    <div className={below ? styles.below : styles.line}>
      <dt className="readable">{name}</dt>
      <dd className="readable">{children || "-"}</dd>
    </div>
  );
}
