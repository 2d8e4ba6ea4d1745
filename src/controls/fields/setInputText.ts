/** Counted without commas: those between groups come and go while the player types. */
export const charactersBehindCaret = ({ value, selectionEnd }: HTMLInputElement) =>
  value.slice(selectionEnd ?? value.length).replaceAll(",", "").length;

export const placeCaret = (input: HTMLInputElement, behind: number) => {
  let place = input.value.length;
  for (let left = behind; left > 0 && place > 0; place--) if (input.value[place - 1] !== ",") left--;
  input.setSelectionRange(place, place);
};

/** Writes tidied text into the field that is being typed in. The caret stays before the same character. */
export const setInputText = (
  input: HTMLInputElement,
  shown: string,
  behind = charactersBehindCaret(input),
) => {
  if (input.value === shown) return;
  input.value = shown;
  placeCaret(input, behind);
};
