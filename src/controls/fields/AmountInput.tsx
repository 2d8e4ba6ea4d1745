import { useRef, useState } from "react";
import styles from "./AmountInput.module.css";
import { numberIn } from "./numberIn";
import { setInputText } from "./setInputText";
import { TextField, type TextFieldProps } from "./TextField";
import {
  goOnTyping,
  splitAmount,
  type TypedAmount,
  withoutGroups,
  withPoint,
  writeAmount,
} from "./typedAmount";

type Props = Omit<TextFieldProps, "value" | "onChange" | "keyboard" | "min" | "max"> & {
  value: number | undefined;
  onChange: (amount: number | undefined) => void;
  /** An amount outside of these is marked once the field is left. What is said of it, the form decides. */
  min?: number;
  max?: number;
};

const mostDigits = 15;

/** Holds a whole number or none. Commas are only shown, and cents only until the field is left. */
export function AmountInput({ value, onChange, min = 0, max = Number.POSITIVE_INFINITY, ...field }: Props) {
  const [typing, setTyping] = useState(false);
  const [typed, setTyped] = useState<TypedAmount>({});
  const { cents, keys }: TypedAmount = typed.amount === value ? typed : {};
  const shown = writeAmount({ amount: value, cents });
  const beforeComposition = useRef<{ text: string; keys?: string }>({ text: "" });
  const outside = value !== undefined && (value < min || value > max);

  const change = (input: HTMLInputElement, { inputType, data, isComposing }: InputEvent) => {
    const caret = input.selectionEnd ?? input.value.length;
    const stood = isComposing ? beforeComposition.current : { text: shown, keys };
    const text = withPoint(input.value, stood.text);
    let before = text.slice(0, caret);
    // A 0 gives way to digits, on whichever side of it they come.
    let behind = stood.text === "0" ? "" : withoutGroups(text.slice(caret));

    // Several characters at once are pasted or offered by the keyboard. Filled in as a whole, it has no `inputType`.
    const inserted = inputType ? data : input.value;
    const asWhole = !isComposing && !!inserted && inserted.length > 1;
    if (asWhole) {
      const number = numberIn(inserted);
      if (number === undefined) return setInputText(input, shown);
      before = before.slice(0, -inserted.length) + number;
    }
    before = withoutGroups(before);

    // The player has deleted a comma only: he meant the digit beyond it.
    if (!isComposing && inputType?.startsWith("delete") && before + behind === withoutGroups(shown)) {
      if (inputType === "deleteContentForward") behind = behind.slice(1);
      else before = before.slice(0, -1);
    }
    const typedOn = goOnTyping(
      (before + behind).replace(/^0+(?=\d)/, ""),
      withoutGroups(stood.text),
      behind || asWhole ? undefined : stood.keys,
    );
    const { digits, cents } = splitAmount(typedOn.text);
    const amount = digits.length > mostDigits ? value : digits ? Number(digits) : undefined;
    if (!isComposing) setInputText(input, writeAmount({ amount, cents }), behind.length);
    // A field that shows cents shows all that was typed.
    setTyped({ amount, cents, keys: cents === undefined ? typedOn.keys : undefined });
    if (amount !== value) onChange(amount);
  };

  return (
    <TextField
      mark={outside && !typing ? "invalid" : undefined}
      autoComplete="off"
      {...field}
      inputMode="numeric"
      value={shown}
      // While cents are being typed, nobody can tell yet whether the amount is right.
      {...(cents && { mark: undefined })}
      after={
        <>
          {cents && <output className={styles.counts}>{`= ${writeAmount({ amount: value })}`}</output>}
          {field.after}
        </>
      }
      onChange={(_, { currentTarget, nativeEvent }) => change(currentTarget, nativeEvent as InputEvent)}
      onCompositionStart={({ currentTarget: { value: text, selectionStart, selectionEnd } }) => {
        // Selected text is about to be replaced: what was typed before no longer counts.
        beforeComposition.current = { text, keys: selectionStart === selectionEnd ? keys : undefined };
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
