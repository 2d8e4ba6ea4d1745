import { t } from "~/core/texts/texts";
import styles from "./LoadingIndicator.module.css";

export function LoadingIndicator() {
  return (
    <span className={styles.centre} role="status" aria-label={t("Loading")}>
      <span className={`readable ${styles.circle}`} />
    </span>
  );
}

/**
 * For screen readers only. The element is there before its text, or the text wouldn't be read out. It belongs beside a
 * busy form, not into it: nothing is read out from there.
 */
export const LoadingWords = ({ busy }: { busy: boolean }) => (
  <p className="visually-hidden" role="status">
    {busy && t("Loading")}
  </p>
);

/** For small pictures and buttons, in the colour of the text around it. */
export function SmallLoadingIndicator() {
  return <span className={styles.small} aria-hidden="true" />;
}

/** Stands in place of content that is still loading. */
export function LoadingBox() {
  return (
    <div className={styles.box}>
      <LoadingIndicator />
    </div>
  );
}
