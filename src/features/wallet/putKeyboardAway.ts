import type { KeyboardEvent } from "react";

/** "Done" on the keyboard would send the money: only the button does. */
export const putKeyboardAway = (event: KeyboardEvent) => {
  if (event.key !== "Enter" || !(event.target instanceof HTMLInputElement)) return;
  event.preventDefault();
  event.target.blur();
};
