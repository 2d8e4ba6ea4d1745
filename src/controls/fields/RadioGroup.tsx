import { type ReactNode, useId } from "react";
import { MdCheckCircle } from "react-icons/md";
import styles from "./RadioGroup.module.css";

type Props<K extends string> = {
  label: string;
  /** Otherwise the label is only read out. */
  labelShown?: boolean;
  options: readonly (readonly [key: K, name: ReactNode])[];
  value: K;
  onChange: (key: K) => void;
  className?: string;
};

/** A few ways side by side, one of which is taken. */
export function RadioGroup<K extends string>({
  label,
  labelShown,
  options,
  value,
  onChange,
  className = "",
}: Props<K>) {
  const group = useId();
  const choice = (
    <div className={`${styles.options} ${className}`} role="radiogroup" aria-label={label}>
      {options.map(([key, name]) => (
        <label key={key} className={styles.option}>
          <input
            type="radio"
            name={group}
            className={styles.radio}
            checked={value === key}
            onChange={() => onChange(key)}
          />
          <span>{name}</span>
          {value === key && <MdCheckCircle aria-hidden="true" />}
        </label>
      ))}
    </div>
  );
  if (!labelShown) return choice;
  return (
    <div>
      <span className={styles.label} aria-hidden="true">
        {label}
      </span>
      {choice}
    </div>
  );
}
