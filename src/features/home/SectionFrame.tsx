/*
 * Puts a section into a box styled by the class that has the frame's own name, so a new `Frame`
 * needs a class in the stylesheet.
 */
import type { ReactNode } from "react";
import type { Frame } from "./homeLayouts";
import styles from "./SectionFrame.module.css";

export const SectionFrame = ({ frame, children }: { frame: Frame; children: ReactNode }) => (
  <div className={`${styles.frame} ${styles[frame]}`}>{children}</div>
);
