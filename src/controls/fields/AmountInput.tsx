import { useState } from "react";
import { formatAmount } from "~/core/amounts";
import { numberIn } from "./numberIn";
import { placeText } from "./placeText";
import { TextField, type TextFieldProps } from "./TextField";

type Props = Omit<TextFieldProps, "value" | "onChange" | "keyboard" | "min" | "max"> & {
  value: number | undefined;
  onChange: (amount: number | undefined) => void;
  /** An amount outside is marked once the field is left. What to say of it, the form knows. */
  min?: number;
  max?: number;
};

const mostDigits = 15;
const digitsOf = (text: string) => text.replace(/\D/g, "");

/** Holds a whole number or none; the groups are only shown. */
export function AmountInput({ value, onChange, min = 0, max = Number.POSITIVE_INFINITY, ...field }: Props) {
  const [typing, setTyping] = useState(false);
  const shown = value === undefined ? "" : formatAmount(value);
  const outside = value !== undefined && (value < min || value > max);

  const change = (input: HTMLInputElement, { inputType, data, isComposing }: InputEvent) => {
    const caret = input.selectionEnd ?? input.value.length;
    let before = input.value.slice(0, caret);
    let behind = digitsOf(input.value.slice(caret));

    // Pasted, or offered by the keyboard. What fills in the whole field doesn't say how.
    const inserted = inputType ? data : input.value;
    if (!isComposing && inserted && inserted.length > 1) {
      const number = numberIn(inserted);
      if (number === undefined) return placeText(input, shown);
      before = before.slice(0, -inserted.length) + number;
    }
    before = digitsOf(before);

    // Only a comma is gone: the digit beyond it was meant.
    if (!isComposing && inputType?.startsWith("delete") && before + behind === digitsOf(shown)) {
      if (inputType === "deleteContentForward") behind = behind.slice(1);
      else before = before.slice(0, -1);
    }
    const digits = (before + behind).replace(/^0+(?=\d)/, "");
    const amount = digits.length > mostDigits ? value : digits ? Number(digits) : undefined;
    if (!isComposing) placeText(input, amount === undefined ? "" : formatAmount(amount), behind.length);
    if (amount !== value) onChange(amount);
  };

  return (
    <TextField
      mark={outside && !typing ? "invalid" : undefined}
      autoComplete="off"
      {...field}
      inputMode="numeric"
      value={shown}
      onChange={(_, { currentTarget, nativeEvent }) => change(currentTarget, nativeEvent as InputEvent)}
      onFocus={(event) => {
        setTyping(true);
        field.onFocus?.(event);
      }}
      onBlur={(event) => {
        setTyping(false);
        field.onBlur?.(event);
      }}
    />
  );
}
