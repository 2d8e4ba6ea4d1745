import { useEffect, useRef, useState } from "react";
import { rememberFocus } from "./rememberFocus";

/**
 * Runs one task at a time, such as a request, and ignores taps until it has finished. A busy form loses the focus.
 * Afterwards, the focus returns to the same element or to the one in its place.
 */
export const useSingleTask = () => {
  const [busy, setBusy] = useState(false);
  const isPending = useRef(false);
  const findFocused = useRef<() => HTMLElement | undefined>(undefined);

  useEffect(() => {
    if (busy) return;
    const target = findFocused.current?.();
    // Takes the focus back from the page, which gets it if the player taps a busy form. From there, a closing dialog
    // would move the focus to the first field.
    if (target && document.activeElement?.contains(target)) target.focus({ preventScroll: true });
  }, [busy]);

  const send = async (work: () => Promise<unknown>) => {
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
  return [busy, send] as const;
};
