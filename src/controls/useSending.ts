import { useEffect, useRef, useState } from "react";
import { rememberFocus } from "./rememberFocus";

/**
 * Sends one request at a time and ignores taps until it has finished. A busy form loses the focus; afterwards, the
 * focus returns to the same element or to the one in its place.
 */
export const useSending = () => {
  const [busy, setBusy] = useState(false);
  const isPending = useRef(false);
  const findFocused = useRef<() => HTMLElement | undefined>(undefined);

  useEffect(() => {
    if (busy) return;
    const target = findFocused.current?.();
    // A tap on a busy form moves the focus to the page. From there, a closing dialog would move it to the first field.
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
