import { useRef, useState } from "react";

/** Sends one thing at a time: a second tap while the first is under way does nothing. */
export const useSending = () => {
  const [busy, setBusy] = useState(false);
  const underWay = useRef(false);
  const send = async (work: () => Promise<unknown>) => {
    if (underWay.current) return;
    underWay.current = true;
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
