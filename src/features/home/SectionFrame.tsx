import type { CSSProperties, ReactNode } from "react";
import styles from "./SectionFrame.module.css";

const shapes: Record<string, string | undefined> = {
  "top-image-url": styles.picture,
  "title-background-image-url": `${styles.picture} ${styles.inset}`,
  "home-panel-gradient": styles.panel,
  "last-withdraw-box-fill": styles.box,
};

/** How the theme paints a box decoration: its fill with what belongs to it. */
const decoration = (name: string): CSSProperties => ({
  background: `var(--${name})`,
  ...(name.endsWith("-decoration") && {
    border: `var(--${name}-border)`,
    borderRadius: `var(--${name}-radius)`,
    boxShadow: `var(--${name}-shadow)`,
  }),
});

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
