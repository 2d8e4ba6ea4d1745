/*
 * Offers guests a button that opens the account panel and one that goes to registration, and
 * renders nothing for players who are logged in.
 */
import { goToPageKey, openAccountPanel } from "~/core/goToPageKey";
import { useLoginState } from "~/core/session";
import { t } from "~/core/texts/texts";
import styles from "./GuestStrip.module.css";

/** Login and registration buttons for guests. */
export function GuestStrip() {
  // Read through the hook, so that the strip disappears as soon as the login state changes.
  const loggedIn = useLoginState((s) => s.loggedIn);
  if (loggedIn) return null;
  return (
    <div className={styles.strip}>
      <button type="button" className={`outlined-text one-line ${styles.login}`} onClick={openAccountPanel}>
        {t("login")}
      </button>
      <button
        type="button"
        className={`outlined-text one-line ${styles.join}`}
        onClick={() => goToPageKey("Register")}
      >
        {t("Join")}
      </button>
    </div>
  );
}
