/**
 * Writes a tidied number into the field that is being typed in. The caret stays before the same digit: `behind`
 * of them follow it.
 */
export const placeDigits = (
  input: HTMLInputElement,
  shown: string,
  behind = input.value.slice(input.selectionEnd ?? input.value.length).replace(/\D/g, "").length,
) => {
  if (input.value === shown) return;
  input.value = shown;
  let place = shown.length;
  for (let left = behind; left > 0 && place > 0; place--) if (/\d/.test(shown[place - 1] ?? "")) left--;
  input.setSelectionRange(place, place);
};
