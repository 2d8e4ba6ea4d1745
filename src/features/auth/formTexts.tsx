import { type TextKey, t } from "~/core/texts/texts";
import styles from "./formTexts.module.css";

export function FormSection({ title }: { title: TextKey }) {
  return <h2 className={styles.section}>{t(title)}</h2>;
}

/** What belongs into a field, with an example. */
export function FieldRule({ rule, example }: { rule: TextKey; example?: string }) {
  return (
    <>
      <span>{t(rule)}</span>
      {example && (
        <span className={styles.example}>
          <span>{t("cth:")}</span> <b>{example}</b>
        </span>
      )}
    </>
  );
}
