import { create } from "zustand";

type Toast = { number: number; text: string };

/** The current toast. `number` distinguishes toasts with the same text. */
export const useToast = create<{ toast?: Toast }>()(() => ({}));

let toastCount = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Shows a short message for a few seconds. A new toast replaces the current one and restarts the timer. */
export const showToast = (text: string, { long = false } = {}): void => {
  clearTimeout(timer);
  useToast.setState({ toast: { number: ++toastCount, text } });
  timer = setTimeout(() => useToast.setState({ toast: undefined }), long ? 5000 : 3000);
};
