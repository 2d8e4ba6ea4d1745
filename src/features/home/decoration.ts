import type { CSSProperties } from "react";

/** How the theme paints a box that a layout names: a fill alone, or a decoration with all that belongs to it. */
export const decoration = (name: string): CSSProperties => ({
  background: `var(--${name})`,
  ...(name.endsWith("-decoration") && {
    border: `var(--${name}-border)`,
    borderRadius: `var(--${name}-radius)`,
    boxShadow: `var(--${name}-shadow)`,
  }),
});
