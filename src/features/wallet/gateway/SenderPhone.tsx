import { TextField, type TextFieldProps } from "~/controls/fields/TextField";
import { t } from "~/core/texts/texts";
import styles from "./SenderPhone.module.css";

type Props = Omit<TextFieldProps, "onChange"> & {
  onChange: (number: string) => void;
  /** The player's saved numbers, which can be entered with one tap. */
  savedNumbers: string[];
};

/** Field for the phone number that the player pays from. */
export function SenderPhone({ savedNumbers, value, onChange, ...field }: Props) {
  const suggestions = !value && (
    <span className={styles.savedNumbers}>
      {savedNumbers.map((number) => (
        <button key={number} type="button" onClick={() => onChange(number)}>
          {number}
        </button>
      ))}
    </span>
  );
  return (
    <TextField
      {...field}
      value={value}
      onChange={onChange}
      label={t("Sending number")}
      hint={t("HP NUMBER")}
      keyboard="digits"
      autoComplete="tel"
      enterKeyHint="next"
      note={suggestions}
    />
  );
}
