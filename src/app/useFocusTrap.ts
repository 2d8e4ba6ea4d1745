import { type RefObject, useLayoutEffect } from "react";

const focusable = "a[href], button:not(:disabled), input:not(:disabled), select, textarea, [tabindex='0']";

/** Keeps the focus in the box while it is open. Afterwards, the focus returns to the previous element. */
export const useFocusTrap = (box: RefObject<HTMLElement | null>, open: boolean) => {
  useLayoutEffect(() => {
    const element = box.current;
    if (!open || !element) return;
    const previousFocus = document.activeElement;
    // Elements that follow the box in the document are above the box. Such an element keeps the focus, for example a
    // notice that has opened at the same time.
    const isBelowFocus =
      previousFocus && element.compareDocumentPosition(previousFocus) & Node.DOCUMENT_POSITION_FOLLOWING;
    if (!isBelowFocus) element.focus({ preventScroll: true });

    const keepFocusInside = (event: KeyboardEvent) => {
      if (event.key !== "Tab") return;
      const all = [...element.querySelectorAll<HTMLElement>(focusable)].filter((one) =>
        one.checkVisibility(),
      );
      const [first, last] = [all[0], all.at(-1)];
      const edges = event.shiftKey ? [first, element] : [last];
      if (!edges.includes(document.activeElement as HTMLElement)) return;
      event.preventDefault();
      (event.shiftKey ? last : first)?.focus();
    };
    element.addEventListener("keydown", keepFocusInside);
    return () => {
      element.removeEventListener("keydown", keepFocusInside);
      const isFocusLost = () =>
        !document.activeElement?.isConnected || document.activeElement === document.body;
      const restoreFocus = () =>
        previousFocus instanceof HTMLElement && previousFocus.focus({ preventScroll: true });
      if (!isFocusLost() && !element.contains(document.activeElement)) return;
      // If the page is inert, waits until React has updated it, because inert elements can't be focused.
      if (previousFocus?.closest("[inert]")) queueMicrotask(() => isFocusLost() && restoreFocus());
      else restoreFocus();
    };
  }, [box, open]);
};
