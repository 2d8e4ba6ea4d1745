import type { ReactNode } from "react";
import styles from "./WideTable.module.css";

/** Table that scrolls horizontally without moving the page. */
export function WideTable({ name, children }: { name: string; children: ReactNode }) {
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the table has to be scrollable with the keyboard
    <section className={styles.frame} aria-label={name} tabIndex={0}>
      <table className={styles.table}>{children}</table>
    </section>
  );
}
