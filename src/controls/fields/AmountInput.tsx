import { useRef, useState } from "react";
import styles from "./AmountInput.module.css";
import { extractNumber } from "./extractNumber";
import { setInputText } from "./setInputText";
import { TextField, type TextFieldProps } from "./TextField";
import {
  convertDecimalComma,
  formatTypedAmount,
  interpretTyping,
  keepDigitsAndPoints,
  splitAmount,
  type TypedAmount,
} from "./typedAmount";

type Props = Omit<TextFieldProps, "value" | "onChange" | "keyboard" | "min" | "max"> & {
  value: number | undefined;
  onChange: (amount: number | undefined) => void;
  /** Amounts outside this range are marked as invalid on blur. The form provides the error message. */
  min?: number;
  max?: number;
};

const maxDigits = 15;

/**
 * Field for an integer. Commas are only displayed. Decimals are displayed until the field loses the focus, but aren't
 * part of the amount.
 */
export function AmountInput({ value, onChange, min = 0, max = Number.POSITIVE_INFINITY, ...field }: Props) {
  const [typing, setTyping] = useState(false);
  const [typed, setTyped] = useState<TypedAmount>({});
  const { cents, keys }: TypedAmount = typed.amount === value ? typed : {};
  const shown = formatTypedAmount({ amount: value, cents });
  const beforeComposition = useRef<{ text: string; keys?: string }>({ text: "" });
  const isOutOfRange = value !== undefined && (value < min || value > max);

  const handleInput = (input: HTMLInputElement, { inputType, data, isComposing }: InputEvent) => {
    const caret = input.selectionEnd ?? input.value.length;
    const previous = isComposing ? beforeComposition.current : { text: shown, keys };
    const text = convertDecimalComma(input.value, previous.text);
    let beforeCaret = text.slice(0, caret);
    // Digits typed before or after a single 0 replace it.
    let afterCaret = previous.text === "0" ? "" : keepDigitsAndPoints(text.slice(caret));

    // If several characters arrive at once, they were pasted, autofilled or suggested by the keyboard. Autofill sets no
    // `inputType`.
    const inserted = inputType ? data : input.value;
    const isInserted = !isComposing && !!inserted && inserted.length > 1;
    if (isInserted) {
      const number = extractNumber(inserted);
      if (number === undefined) return setInputText(input, shown);
      beforeCaret = beforeCaret.slice(0, -inserted.length) + number;
    }
    beforeCaret = keepDigitsAndPoints(beforeCaret);

    // If the player has deleted only a comma, deletes the digit next to it.
    if (
      !isComposing &&
      inputType?.startsWith("delete") &&
      beforeCaret + afterCaret === keepDigitsAndPoints(shown)
    ) {
      if (inputType === "deleteContentForward") afterCaret = afterCaret.slice(1);
      else beforeCaret = beforeCaret.slice(0, -1);
    }
    const interpreted = interpretTyping(
      (beforeCaret + afterCaret).replace(/^0+(?=\d)/, ""),
      keepDigitsAndPoints(previous.text),
      afterCaret || isInserted ? undefined : previous.keys,
    );
    const { digits, cents } = splitAmount(interpreted.text);
    const amount = digits.length > maxDigits ? value : digits ? Number(digits) : undefined;
    if (!isComposing) setInputText(input, formatTypedAmount({ amount, cents }), afterCaret.length);
    // With decimals, the field shows all that was typed, so `keys` isn't needed.
    setTyped({ amount, cents, keys: cents === undefined ? interpreted.keys : undefined });
    if (amount !== value) onChange(amount);
  };

  return (
    <TextField
      mark={isOutOfRange && !typing ? "invalid" : undefined}
      autoComplete="off"
      {...field}
      inputMode="numeric"
      value={shown}
      // Shows no valid or invalid mark while the text has decimals, because the player may still be typing: "50.00" may
      // become "50.000", which means 50,000.
      {...(cents && { mark: undefined })}
      after={
        <>
          {cents && (
            <output className={styles.wholeAmount}>{`= ${formatTypedAmount({ amount: value })}`}</output>
          )}
          {field.after}
        </>
      }
      onChange={(_, { currentTarget, nativeEvent }) => handleInput(currentTarget, nativeEvent as InputEvent)}
      onCompositionStart={({ currentTarget: { value: text, selectionStart, selectionEnd } }) => {
        // Selected text is about to be replaced, so the keys typed before no longer count.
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
