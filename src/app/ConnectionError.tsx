/*
 * Shows an alert with a message and a Retry button, and leaves the retrying itself to its parent.
 * The parent passes `busy` while an attempt runs, and a `message` if it knows more than the
 * general advice to check the network.
 */
import { MdWifiOff } from "react-icons/md";
import { Button } from "~/controls/Button";
import { t } from "~/core/texts/texts";
import styles from "./ConnectionError.module.css";

type Props = { message?: string; busy: boolean; onRetry: () => void };

export function ConnectionError({ message, busy, onRetry }: Props) {
  return (
    <main className={`readable ${styles.notice}`} role="alert">
      <MdWifiOff className={`readable ${styles.icon}`} aria-hidden="true" />
      <h1 className={`readable ${styles.title}`}>{t("Connection Error")}</h1>
      <p className={styles.message}>{message ?? t("Please check your network connectivity and try again")}</p>
      <Button className={`readable ${styles.retry}`} busy={busy} onClick={onRetry}>
        {t("Retry")}
      </Button>
    </main>
  );
}
