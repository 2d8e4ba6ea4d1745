import { t } from "~/core/texts/texts";
import styles from "./BankStatusDot.module.css";

const offline = 2;

export function BankStatusDot({ status }: { status: number | undefined }) {
  const isOffline = status === offline;
  return (
    <span
      className={`${styles.dot} ${isOffline ? styles.offline : styles.online}`}
      role="img"
      aria-label={t(isOffline ? "Offline" : "Online")}
    />
  );
}
