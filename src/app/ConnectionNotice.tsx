import { useRef, useState } from "react";
import { checkConnection } from "~/platform/connectivity";
import { ConnectionError } from "./ConnectionError";
import styles from "./ConnectionNotice.module.css";
import { useHeldFocus } from "./useHeldFocus";

/** Lies over the page as long as nothing can be reached; what was under way is still there afterwards. */
export function ConnectionNotice() {
  const box = useRef<HTMLDivElement>(null);
  const [busy, setBusy] = useState(false);
  useHeldFocus(box, true);
  const retry = async () => {
    setBusy(true);
    await checkConnection();
    setBusy(false);
  };
  return (
    <div ref={box} className={styles.notice} tabIndex={-1}>
      <ConnectionError busy={busy} onRetry={retry} />
    </div>
  );
}
