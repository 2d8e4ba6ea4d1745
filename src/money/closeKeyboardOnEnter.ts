import type { KeyboardEvent } from "react";
import { isEnter } from "~/controls/fields/useComposition";

/** "Done" on the keyboard would send the money, or begin a new line: only the button sends. */
export const closeKeyboardOnEnter = (event: KeyboardEvent) => {
  const field = event.target as HTMLElement;
  if (!isEnter(event) || !field.matches("input, textarea")) return;
  event.preventDefault();
  field.blur();
};
