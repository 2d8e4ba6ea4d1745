import { useEffect } from "react";
import { create } from "zustand";

/** What only those hear who don't see the page; `ToastHost` holds it. */
export const useReading = create<{ number: number; text: string }>()(() => ({ number: 0, text: "" }));

/** Tells the outcome of what was asked for, once it is there and whenever it is another. */
export const useReadOut = (text: string): void => {
  useEffect(() => {
    if (!text) return;
    useReading.setState(({ number }) => ({ number: number + 1, text }));
    return () => useReading.setState({ text: "" });
  }, [text]);
};
