import { type ReactNode, useRef } from "react";
import { createPortal } from "react-dom";
import { useFocusTrap } from "./useFocusTrap";

/**
 * Lies over everything else and holds the focus. It stands behind the open dialogs in the document, for these
 * hide from screen readers whatever was there before them.
 */
export function FullScreenOverlay({ className, children }: { className?: string; children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  useFocusTrap(box, true);
  return createPortal(
    <div ref={box} className={className} tabIndex={-1}>
      {children}
    </div>,
    document.body,
  );
}
