import type { ReactNode } from "react";
import { decoration } from "./decoration";
import styles from "./SectionFrame.module.css";

const shapes: Record<string, string | undefined> = {
  "top-image-url": `${styles.picture} ${styles.titled}`,
  "title-background-image-url": `${styles.picture} ${styles.inset}`,
  "home-panel-gradient": styles.panel,
  "home-section-background": styles.band,
  "closing-section-color": styles.closing,
  "last-withdraw-box-fill": styles.box,
};

/** A frame around sections, painted with what the theme has under this name. */
export function SectionFrame({ background, children }: { background: string; children: ReactNode }) {
  const picture = background.endsWith("-image-url");
  return (
    <div
      className={`${styles.frame} ${shapes[background] ?? ""}`}
      style={picture ? { backgroundImage: `var(--${background})` } : decoration(background)}
    >
      {children}
    </div>
  );
}
