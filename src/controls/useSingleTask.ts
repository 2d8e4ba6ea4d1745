import { useEffect, useRef, useState } from "react";
import { rememberFocus } from "./rememberFocus";

/**
 * Runs one task at a time, such as a request, and ignores further calls until the task has finished. A busy form loses
 * the focus. Afterwards, the focus returns to the same element or to the one in its place.
 */
export const useSingleTask = () => {
  const [busy, setBusy] = useState(false);
  const isPending = useRef(false);
  const findFocused = useRef<() => HTMLElement | undefined>(undefined);

  useEffect(() => {
    if (busy) return;
    const target = findFocused.current?.();
    // While the form is busy, an element around it may get the focus, such as the page after a tap. In this case, the
    // focus returns to the target. If the player has chosen another field, the focus stays there.
    if (target && document.activeElement?.contains(target)) target.focus({ preventScroll: true });
  }, [busy]);

  const run = async (work: () => Promise<unknown>) => {
    if (isPending.current) return;
    isPending.current = true;
    findFocused.current = rememberFocus();
    setBusy(true);
    try {
      await work();
    } finally {
      isPending.current = false;
      setBusy(false);
    }
  };
  return [busy, run] as const;
};
