import type { ChangeEvent, ComponentProps, KeyboardEvent, ReactNode, Ref } from "react";
import { MdCheckCircle, MdError } from "react-icons/md";
import { digitsIn } from "./digitsIn";
import { FieldFrame, type FieldTexts } from "./FieldFrame";
import { setInputText } from "./setInputText";
import styles from "./TextField.module.css";
import { isComposing, isEnter, useComposition } from "./useComposition";

type Keyboard = "text" | "email" | "tel" | "digits" | "search";

export type TextFieldProps = FieldTexts &
  Omit<ComponentProps<"input">, "value" | "onChange" | "className" | "ref" | "size"> & {
    value: string;
    onChange: (text: string, event: ChangeEvent<HTMLInputElement>) => void;
    /** Stands in the empty field. */
    hint?: string;
    mark?: "valid" | "invalid";
    keyboard?: Keyboard;
    /** Room for so many lines, and for more as they are written. */
    lines?: number;
    before?: ReactNode;
    after?: ReactNode;
    inputRef?: Ref<HTMLInputElement>;
  };

/** In a form Enter sends it. Outside of one, nothing else would put the phone's keyboard away. */
const leaveOnEnter = (event: KeyboardEvent<HTMLInputElement>) => {
  if (isEnter(event) && !event.currentTarget.form) event.currentTarget.blur();
};

/** The phone's Enter key leads to the next field where it promises so. By itself it would send the form. */
const goOnByEnter = (event: KeyboardEvent<HTMLInputElement>) => {
  if (!isEnter(event) || !event.currentTarget.matches("[enterkeyhint=next]")) return;
  const form = event.currentTarget.closest("form");
  const fields = [...(form?.querySelectorAll<HTMLElement>(":read-write, [role=combobox]") ?? [])];
  const next = fields.slice(fields.indexOf(event.currentTarget) + 1).find((field) => {
    if (field.tabIndex >= 0) field.focus();
    return field === document.activeElement;
  });
  if (next) event.preventDefault();
};

// Not type="email": browsers trim and check it by rules of their own.
const keyboards: Record<Keyboard, ComponentProps<"input">> = {
  text: {},
  email: { inputMode: "email", autoCapitalize: "none", spellCheck: false },
  tel: { type: "tel" },
  digits: { inputMode: "numeric" },
  search: { type: "search", enterKeyHint: "search", onKeyDown: leaveOnEnter },
};

export function TextField({
  label,
  labelHidden,
  error,
  note,
  noteHidden,
  className,
  id,
  value,
  onChange,
  hint,
  mark,
  keyboard = "text",
  lines,
  before,
  after,
  inputRef,
  ...rest
}: TextFieldProps) {
  const composition = useComposition(value);

  const change = (event: ChangeEvent<HTMLInputElement>) => {
    const input = event.currentTarget;
    const text = keyboard === "digits" ? digitsIn(input.value, event.nativeEvent) : input.value;
    composition.follow(event);
    if (!isComposing(event)) setInputText(input, text);
    // Browsers apply `maxLength` only to what is no longer being composed.
    onChange(text.slice(0, rest.maxLength), event);
  };

  // Both elements have all that is used here.
  const Input = (lines ? "textarea" : "input") as "input";

  return (
    <FieldFrame {...{ label, labelHidden, error, note, noteHidden, className, id }}>
      {({ id, describedBy }) => (
        <div className={`${styles.box} ${error || mark === "invalid" ? styles.wrong : ""}`}>
          {before}
          <Input
            onKeyDown={goOnByEnter}
            {...keyboards[keyboard]}
            // Keyboards would make "Marcus" of "marcus" when the field is left. In a message they may.
            autoCorrect={lines ? undefined : "off"}
            {...(lines && { rows: lines, style: { minHeight: `calc(${lines}lh + 20px)` } })}
            {...rest}
            ref={inputRef}
            id={id}
            className={styles.input}
            value={composition.shown}
            placeholder={hint}
            aria-invalid={!!error}
            aria-describedby={describedBy}
            onChange={change}
            onCompositionEnd={composition.end}
          />
          {mark === "valid" && !error && <MdCheckCircle className={styles.valid} aria-hidden="true" />}
          {mark === "invalid" && <MdError className={styles.invalid} aria-hidden="true" />}
          {after}
        </div>
      )}
    </FieldFrame>
  );
}
