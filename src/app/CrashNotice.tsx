import { useLayoutEffect } from "react";
import { Button } from "~/controls/Button";
import { t } from "~/core/texts/texts";
import styles from "./ConnectionError.module.css";
import { setSplashVisible } from "./splash";

/** Replaces the whole client after a crash. Only reloading the page helps then. */
export function CrashNotice() {
  useLayoutEffect(() => setSplashVisible(false), []);
  return (
    <main className={`readable ${styles.notice}`} role="alert">
      <p className={styles.message}>{t("Something went wrong!")}</p>
      <Button className={`readable ${styles.retry}`} onClick={() => location.reload()}>
        {t("Retry")}
      </Button>
    </main>
  );
}
