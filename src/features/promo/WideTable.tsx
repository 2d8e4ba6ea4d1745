import type { ReactNode } from "react";
import styles from "./WideTable.module.css";

/** Moves sideways within its frame; the page around it doesn't. */
export function WideTable({ name, children }: { name: string; children: ReactNode }) {
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: keys have to be able to move it
    <section className={styles.frame} aria-label={name} tabIndex={0}>
      <table className={styles.table}>{children}</table>
    </section>
  );
}
