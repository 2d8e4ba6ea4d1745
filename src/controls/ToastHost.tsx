import { useReading } from "./readOut";
import styles from "./ToastHost.module.css";
import { useToast } from "./toast";

/** Once in the client. The region stands there before its text, or it would not be read out. */
export function ToastHost() {
  const toast = useToast((s) => s.toast);
  const reading = useReading();
  return (
    <div className={styles.host} role="status" aria-live="polite">
      {toast && (
        <p key={toast.number} className={`readable ${styles.toast}`}>
          {toast.text}
        </p>
      )}
      <p key={reading.number} className="unseen">
        {reading.text}
      </p>
    </div>
  );
}
