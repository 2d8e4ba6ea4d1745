import { useEffect, useRef, useState } from "react";

/**
 * Sends one thing at a time: a second tap while the first is under way does nothing. The focus, which a busy
 * form loses, comes back to where it was.
 */
export const useSending = () => {
  const [busy, setBusy] = useState(false);
  const underWay = useRef(false);
  const focused = useRef<Element>(null);

  useEffect(() => {
    const { current } = focused;
    // A tap on a busy form puts it on the page around it. From there a dialog would bring it to the first field.
    if (!busy && current instanceof HTMLElement && document.activeElement?.contains(current))
      current.focus({ preventScroll: true });
  }, [busy]);

  const send = async (work: () => Promise<unknown>) => {
    if (underWay.current) return;
    underWay.current = true;
    focused.current = document.activeElement;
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
