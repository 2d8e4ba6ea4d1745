/*
 * Puts the PIN switch, a link to the two-factor page and the password form into one panel. It
 * holds no state and takes no props: the switch and the form load what they need and send their
 * own requests.
 */
import { MdChevronRight } from "react-icons/md";
import { goToPageKey } from "~/core/goToPageKey";
import { t } from "~/core/texts/texts";
import styles from "./AccountSecurity.module.css";
import { ChangePasswordForm } from "./ChangePasswordForm";
import { SecondPin } from "./SecondPin";

/** How a player keeps his account safe. */
export function AccountSecurity() {
  return (
    <div className={styles.panel}>
      <div className={styles.row}>
        <SecondPin />
      </div>
      <button
        type="button"
        className={`${styles.row} ${styles.link}`}
        onClick={() => goToPageKey("security")}
      >
        {t("two_factor")}
        <MdChevronRight className={styles.arrow} aria-hidden="true" />
      </button>
      <h3 className={styles.title}>{t("ChangePassword")}</h3>
      <ChangePasswordForm />
    </div>
  );
}
