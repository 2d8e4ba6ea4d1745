import { TextField, type TextFieldProps } from "~/controls/fields/TextField";
import { t } from "~/core/texts/texts";
import styles from "./SenderPhone.module.css";

type Props = Omit<TextFieldProps, "onChange"> & {
  onChange: (number: string) => void;
  /** The player's own numbers: one tap instead of typing. */
  known: string[];
};

/** The number that the money comes from. */
export function SenderPhone({ known, value, onChange, ...field }: Props) {
  const offered = !value && (
    <span className={styles.known}>
      {known.map((number) => (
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
      note={offered}
    />
  );
}
