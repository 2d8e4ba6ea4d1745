/*
 * Slides a modal panel in and out, and keeps Escape handling and the focus tied to `open`. The
 * content follows `shown` instead, which turns true at once on opening but false only after the
 * closing transition, so the panel doesn't slide out empty.
 */
import { type ReactNode, type TransitionEvent, useRef, useState } from "react";
import { useLayer } from "~/controls/layers";
import { closeMenus } from "~/core/goToPageKey";
import styles from "./Drawer.module.css";
import { useFocusTrap } from "./useFocusTrap";

type Props = {
  side: "left" | "right";
  open: boolean;
  label: string;
  className?: string;
  children: ReactNode;
};

/** Panel at the left or right edge of the screen. Its content is only mounted while it is visible. */
export function Drawer({ side, open, label, className = "", children }: Props) {
  const box = useRef<HTMLDivElement>(null);
  const [shown, setShown] = useState(open);
  if (open && !shown) setShown(true);
  useLayer(open, closeMenus);
  useFocusTrap(box, open);

  const unmountContent = (event: TransitionEvent) => {
    // Transitions of elements inside the panel bubble up to here too, so only the panel's own
    // counts. The opening transition also ends here, hence the check of `open`.
    if (event.target === box.current && !open) setShown(false);
  };
  return (
    <div
      ref={box}
      className={`${styles.drawer} ${styles[side]} ${open ? styles.open : ""} ${className}`}
      role="dialog"
      aria-modal="true"
      aria-label={label}
      tabIndex={-1}
      inert={!open}
      onTransitionEnd={unmountContent}
    >
      {shown && children}
    </div>
  );
}
