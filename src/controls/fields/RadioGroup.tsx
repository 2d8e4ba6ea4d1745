/*
 * A choice of one option, built from native radio buttons that are wrapped in their labels. The
 * caller holds the selected key, and the type parameter limits `value` and `onChange` to the keys
 * of `options`.
 */
import { type ReactNode, useId } from "react";
import { MdCheckCircle } from "react-icons/md";
import styles from "./RadioGroup.module.css";

type Props<K extends string> = {
  label: string;
  /** Shows the label. By default, only screen readers announce it. */
  labelShown?: boolean;
  /**
   * Keys have to be unique, because they identify the rows and decide which one is checked.
   */
  options: readonly (readonly [key: K, name: ReactNode])[];
  value: K;
  onChange: (key: K) => void;
  className?: string;
};

export function RadioGroup<K extends string>({
  label,
  labelShown,
  options,
  value,
  onChange,
  className = "",
}: Props<K>) {
  // Browsers treat radio buttons with the same name as one group. A generated name keeps several
  // groups on a page apart.
  const groupName = useId();
  const radioGroup = (
    <div className={`${styles.options} ${className}`} role="radiogroup" aria-label={label}>
      {options.map(([key, name]) => (
        <label key={key} className={styles.option}>
          <input
            type="radio"
            name={groupName}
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
  // The visible label is hidden from screen readers, because `aria-label` already names the group.
  if (!labelShown) return radioGroup;
  return (
    <div>
      <span className={styles.label} aria-hidden="true">
        {label}
      </span>
      {radioGroup}
    </div>
  );
}
