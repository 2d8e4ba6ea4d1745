import styles from "./ToastHost.module.css";
import { useToast } from "./toast";

/** Once in the client. The region stands there before its text, or it would not be read out. */
export function ToastHost() {
  const toast = useToast((s) => s.toast);
  return (
    <div className={styles.host} role="status" aria-live="polite">
      {toast && (
        <p key={toast.number} className={`readable ${styles.toast}`}>
          {toast.text}
        </p>
      )}
    </div>
  );
}
