/*
 * Shows a bank's status as a coloured dot with a label for screen readers.
 */
import { t } from "~/core/texts/texts";
import styles from "./BankStatusDot.module.css";

/**
 * The only value that counts as offline. Any other known status is shown as online.
 */
const offline = 2;
export const isOffline = ({ status }: { status?: number }) => status === offline;

/** Renders nothing if the status is unknown. */
export function BankStatusDot({ status }: { status: number | undefined }) {
  return (
    status !== undefined && (
      <span
        className={`${styles.dot} ${status === offline ? styles.offline : styles.online}`}
        role="img"
        aria-label={t(status === offline ? "Offline" : "Online")}
      />
    )
  );
}
