/*
 * Shows a translated error message as an alert, with a button that leaves the actual retry to the
 * caller's `onRetry`.
 */
import { Button } from "~/controls/Button";
import { t } from "~/core/texts/texts";
import styles from "./ScreenFailure.module.css";

export function ScreenFailure({ onRetry }: { onRetry: () => void }) {
  return (
    <div className={styles.failure} role="alert">
      <p>{t("Something went wrong!")}</p>
      <Button className={styles.button} onClick={onRetry}>
        {t("Retry")}
      </Button>
    </div>
  );
}
