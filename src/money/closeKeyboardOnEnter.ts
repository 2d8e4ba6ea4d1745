import type { KeyboardEvent } from "react";
import { isEnter } from "~/controls/fields/useComposition";

/** Makes Enter close the phone's keyboard instead of submitting the form, so that only the button sends money. */
export const closeKeyboardOnEnter = (event: KeyboardEvent) => {
  const field = event.target as HTMLElement;
  if (!isEnter(event) || !field.matches("input, textarea")) return;
  event.preventDefault();
  field.blur();
};
