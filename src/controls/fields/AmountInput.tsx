import { useRef, useState } from "react";
import styles from "./AmountInput.module.css";
import { numberIn } from "./numberIn";
import { placeText } from "./placeText";
import { TextField, type TextFieldProps } from "./TextField";
import { splitAmount, type TypedAmount, withoutGroups, withPoint, writeAmount } from "./typedAmount";

type Props = Omit<TextFieldProps, "value" | "onChange" | "keyboard" | "min" | "max"> & {
  value: number | undefined;
  onChange: (amount: number | undefined) => void;
  /** An amount outside is marked once the field is left. What to say of it, the form knows. */
  min?: number;
  max?: number;
};

const mostDigits = 15;

/** Holds a whole number or none. Groups are only shown, and cents until the field is left. */
export function AmountInput({ value, onChange, min = 0, max = Number.POSITIVE_INFINITY, ...field }: Props) {
  const [typing, setTyping] = useState(false);
  const [typed, setTyped] = useState<TypedAmount>({});
  const cents = typed.amount === value ? typed.cents : undefined;
  const shown = writeAmount({ amount: value, cents });
  const beforeComposition = useRef("");
  const outside = value !== undefined && (value < min || value > max);

  const change = (input: HTMLInputElement, { inputType, data, isComposing }: InputEvent) => {
    const caret = input.selectionEnd ?? input.value.length;
    const stood = isComposing ? beforeComposition.current : shown;
    const text = withPoint(input.value, stood);
    let before = text.slice(0, caret);
    // A 0 gives way to digits, on whichever side of it they come.
    let behind = stood === "0" ? "" : withoutGroups(text.slice(caret));

    // Pasted, or offered by the keyboard. What fills in the whole field doesn't say how.
    const inserted = inputType ? data : input.value;
    if (!isComposing && inserted && inserted.length > 1) {
      const number = numberIn(inserted);
      if (number === undefined) return placeText(input, shown);
      before = before.slice(0, -inserted.length) + number;
    }
    before = withoutGroups(before);

    // Only a comma is gone: the digit beyond it was meant.
    if (!isComposing && inputType?.startsWith("delete") && before + behind === withoutGroups(shown)) {
      if (inputType === "deleteContentForward") behind = behind.slice(1);
      else before = before.slice(0, -1);
    }
    const { digits, cents } = splitAmount((before + behind).replace(/^0+(?=\d)/, ""));
    const amount = digits.length > mostDigits ? value : digits ? Number(digits) : undefined;
    if (!isComposing) placeText(input, writeAmount({ amount, cents }), behind.length);
    setTyped({ amount, cents });
    if (amount !== value) onChange(amount);
  };

  return (
    <TextField
      mark={outside && !typing ? "invalid" : undefined}
      autoComplete="off"
      {...field}
      inputMode="numeric"
      value={shown}
      // Nobody can tell yet whether it is right.
      {...(cents && { mark: undefined })}
      after={
        <>
          {cents && <output className={styles.counts}>{`= ${writeAmount({ amount: value })}`}</output>}
          {field.after}
        </>
      }
      onChange={(_, { currentTarget, nativeEvent }) => change(currentTarget, nativeEvent as InputEvent)}
      onCompositionStart={({ currentTarget }) => {
        beforeComposition.current = currentTarget.value;
      }}
      onFocus={(event) => {
        setTyping(true);
        field.onFocus?.(event);
      }}
      onBlur={(event) => {
        setTyping(false);
        setTyped({});
        field.onBlur?.(event);
      }}
    />
  );
}
