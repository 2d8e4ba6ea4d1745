import { type ReactNode, useRef } from "react";
import { createPortal } from "react-dom";
import { useFocusTrap } from "./useFocusTrap";

/**
 * Covers everything else and keeps the focus inside. It is added to the end of the document when it opens, because open
 * dialogs hide all earlier elements from screen readers.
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
