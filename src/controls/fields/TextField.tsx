import type { ChangeEvent, ComponentProps, KeyboardEvent, ReactNode, Ref } from "react";
import { MdCheckCircle, MdError } from "react-icons/md";
import { extractDigits } from "./extractDigits";
import { FieldFrame, type FieldTexts } from "./FieldFrame";
import { setInputText } from "./setInputText";
import styles from "./TextField.module.css";
import { isComposing, isEnter, useComposition } from "./useComposition";

type Keyboard = "text" | "email" | "tel" | "digits" | "search";

export type TextFieldProps = FieldTexts &
  Omit<ComponentProps<"input">, "value" | "onChange" | "className" | "ref" | "size"> & {
    value: string;
    onChange: (text: string, event: ChangeEvent<HTMLInputElement>) => void;
    hint?: string;
    mark?: "valid" | "invalid";
    keyboard?: Keyboard;
    /**
     * Initial number of lines of a field for longer text, which grows with its text. By default, the field has a single
     * line.
     */
    lines?: number;
    before?: ReactNode;
    after?: ReactNode;
    inputRef?: Ref<HTMLInputElement>;
  };

/** Enter submits a form. Without a form, the field loses the focus, so that the phone's keyboard closes. */
const blurOnEnter = (event: KeyboardEvent<HTMLInputElement>) => {
  if (isEnter(event) && !event.currentTarget.form) event.currentTarget.blur();
};

/** Moves to the next field if the phone's Enter key is labelled `next`. By default, Enter would submit the form. */
const focusNextOnEnter = (event: KeyboardEvent<HTMLInputElement>) => {
  if (!isEnter(event) || !event.currentTarget.matches("[enterkeyhint=next]")) return;
  const form = event.currentTarget.closest("form");
  const fields = [...(form?.querySelectorAll<HTMLElement>(":read-write, [role=combobox]") ?? [])];
  const next = fields.slice(fields.indexOf(event.currentTarget) + 1).find((field) => {
    if (field.tabIndex >= 0) field.focus();
    return field === document.activeElement;
  });
  if (next) event.preventDefault();
};

// Not `type="email"`, because browsers trim and validate such fields by their own rules.
const keyboards: Record<Keyboard, ComponentProps<"input">> = {
  text: {},
  email: { inputMode: "email", autoCapitalize: "none", spellCheck: false },
  tel: { type: "tel" },
  digits: { inputMode: "numeric" },
  search: { type: "search", enterKeyHint: "search", onKeyDown: blurOnEnter },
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
    const text = keyboard === "digits" ? extractDigits(input.value, event.nativeEvent) : input.value;
    composition.update(event);
    if (!isComposing(event)) setInputText(input, text);
    // Browsers don't apply `maxLength` to text that is still being composed.
    onChange(text.slice(0, rest.maxLength), event);
  };

  // The type assertion is safe, because both elements support all props that are used here.
  const Input = (lines ? "textarea" : "input") as "input";

  return (
    <FieldFrame {...{ label, labelHidden, error, note, noteHidden, className, id }}>
      {({ id, describedBy }) => (
        <div className={`${styles.box} ${error || mark === "invalid" ? styles.wrong : ""}`}>
          {before}
          <Input
            onKeyDown={focusNextOnEnter}
            {...keyboards[keyboard]}
            // Keyboards would change "marcus" to "Marcus" on blur. In longer texts, such corrections are welcome.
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
