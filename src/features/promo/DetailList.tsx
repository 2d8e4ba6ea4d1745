import type { ReactNode } from "react";
import styles from "./DetailList.module.css";

/** Details of a promotion or bonus, with labels on the left and values on the right. */
export const DetailList = ({ children }: { children: ReactNode }) => (
  <dl className={styles.list}>{children}</dl>
);

type RowProps = { name: string; below?: boolean; children: ReactNode };

/** `below` puts the value on a separate line, for long values. */
export function DetailRow({ name, below, children }: RowProps) {
  return (
    <div className={below ? styles.below : styles.line}>
      <dt className="readable">{name}</dt>
      <dd className="readable">{children || "-"}</dd>
    </div>
  );
}
