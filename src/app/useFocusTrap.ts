import { type RefObject, useLayoutEffect } from "react";

const focusable = "a[href], button:not(:disabled), input:not(:disabled), select, textarea, [tabindex='0']";

/** While open, the focus stays in the box; afterwards it goes back to where it was. */
export const useFocusTrap = (box: RefObject<HTMLElement | null>, open: boolean) => {
  useLayoutEffect(() => {
    const element = box.current;
    if (!open || !element) return;
    const before = document.activeElement;
    // What follows the box in the document lies above it and keeps the focus, such as a notice of the same moment.
    const isCovered = before && element.compareDocumentPosition(before) & Node.DOCUMENT_POSITION_FOLLOWING;
    if (!isCovered) element.focus({ preventScroll: true });

    const hold = (event: KeyboardEvent) => {
      if (event.key !== "Tab") return;
      const all = [...element.querySelectorAll<HTMLElement>(focusable)].filter((one) =>
        one.checkVisibility(),
      );
      const [first, last] = [all[0], all.at(-1)];
      const leaves = event.shiftKey ? [first, element] : [last];
      if (!leaves.includes(document.activeElement as HTMLElement)) return;
      event.preventDefault();
      (event.shiftKey ? last : first)?.focus();
    };
    element.addEventListener("keydown", hold);
    return () => {
      element.removeEventListener("keydown", hold);
      const isFree = () => !document.activeElement?.isConnected || document.activeElement === document.body;
      const giveBack = () => before instanceof HTMLElement && before.focus({ preventScroll: true });
      if (!isFree() && !element.contains(document.activeElement)) return;
      // The page beneath is still inert, and takes the focus only once it is drawn anew.
      if (before?.closest("[inert]")) queueMicrotask(() => isFree() && giveBack());
      else giveBack();
    };
  }, [box, open]);
};
