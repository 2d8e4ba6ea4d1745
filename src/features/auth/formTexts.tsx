import type { ReactNode } from "react";
import { errorText, type ValidationError } from "~/core/fieldRules";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./formTexts.module.css";

export function FormSectionHeading({ title }: { title: TextKey }) {
  return <h2 className={styles.section}>{t(title)}</h2>;
}

type RuleProps = {
  rule: ValidationError;
  example?: string;
  /** The field's error. The rule isn't shown if the error has the same text. */
  error?: ReactNode;
};

/** Explains what is valid in a field, with an optional example. */
export function FieldRule({ rule, example, error }: RuleProps) {
  const text = errorText(rule);
  return (
    <>
      {text !== error && <span>{text}</span>}
      {example && (
        <span className={styles.example}>
          <span>{t("cth:")}</span> <b>{example}</b>
        </span>
      )}
    </>
  );
}
