import { create } from "zustand";

type Toast = { number: number; text: string };

/** The one toast that shows; the number tells two with the same text apart. */
export const useToast = create<{ toast?: Toast }>()(() => ({}));

let shown = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Tells something in passing. A new toast takes the place of the one before, with a time of its own. */
export const showToast = (text: string, { long = false } = {}): void => {
  clearTimeout(timer);
  useToast.setState({ toast: { number: ++shown, text } });
  timer = setTimeout(() => useToast.setState({ toast: undefined }), long ? 5000 : 3000);
};
