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
 * For screen readers only. The element is always mounted, because screen readers only announce changes of its text.
 * Place it next to a busy form, not inside, because nothing inside an inert form is announced.
 */
export const LoadingAnnouncement = ({ busy }: { busy: boolean }) => (
  <p className="visually-hidden" role="status">
    {busy && t("Loading")}
  </p>
);

/** For small images and buttons, in the colour of the surrounding text. */
export function SmallLoadingIndicator() {
  return <span className={styles.small} aria-hidden="true" />;
}

/** Placeholder for content that is still loading. */
export function LoadingBox() {
  return (
    <div className={styles.box}>
      <LoadingIndicator />
    </div>
  );
}
