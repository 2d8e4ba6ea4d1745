import { useEffect, useRef, useState } from "react";
import { rememberFocus } from "./focusPlace";

/**
 * Sends one thing at a time: a second tap while the first is under way does nothing. The focus, which a busy
 * form loses, comes back to where it was, or to what stands there now.
 */
export const useSending = () => {
  const [busy, setBusy] = useState(false);
  const underWay = useRef(false);
  const findFocused = useRef<() => HTMLElement | undefined>(undefined);

  useEffect(() => {
    if (busy) return;
    const place = findFocused.current?.();
    // A tap on a busy form moves the focus to the page. Left there, it would go to the first field after a dialog.
    if (place && document.activeElement?.contains(place)) place.focus({ preventScroll: true });
  }, [busy]);

  const send = async (work: () => Promise<unknown>) => {
    if (underWay.current) return;
    underWay.current = true;
    findFocused.current = rememberFocus();
    setBusy(true);
    try {
      await work();
    } finally {
      underWay.current = false;
      setBusy(false);
    }
  };
  return [busy, send] as const;
};
