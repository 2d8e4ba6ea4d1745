import styles from "./ToastHost.module.css";
import { useToast } from "./toast";

/** Mounted once in the client. The element has to exist before its text, otherwise screen readers don't announce it. */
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
