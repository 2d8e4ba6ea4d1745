import type { KeyboardEvent } from "react";
import { isEnter } from "~/controls/fields/useComposition";

/** "Done" on the keyboard would send the money: only the button does. */
export const putKeyboardAway = (event: KeyboardEvent) => {
  if (!isEnter(event) || !(event.target instanceof HTMLInputElement)) return;
  event.preventDefault();
  event.target.blur();
};
