/** Commas aren't counted, because group separators change while the player types. */
export const charactersAfterCaret = ({ value, selectionEnd }: HTMLInputElement) =>
  value.slice(selectionEnd ?? value.length).replaceAll(",", "").length;

export const setCaret = (input: HTMLInputElement, afterCaret: number) => {
  let position = input.value.length;
  for (let remaining = afterCaret; remaining > 0 && position > 0; position--)
    if (input.value[position - 1] !== ",") remaining--;
  input.setSelectionRange(position, position);
};

/** Writes formatted text into a field while the player is typing. The caret stays before the same character. */
export const setInputText = (
  input: HTMLInputElement,
  shown: string,
  afterCaret = charactersAfterCaret(input),
) => {
  if (input.value === shown) return;
  input.value = shown;
  setCaret(input, afterCaret);
};
