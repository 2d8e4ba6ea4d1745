import { openAccountPanel } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import type { PageKey } from "~/core/pages";
import { t } from "~/core/texts/texts";
import styles from "./LoginNeeded.module.css";

/** Shown to guests instead of a page that needs a login. After the login, `page` opens. */
export function LoginNeeded({ page }: { page: PageKey }) {
  const logIn = () => {
    useNavigationState.setState({ returnToPage: page });
    openAccountPanel();
  };
  return (
    <div className={styles.box}>
      <p>{t("Please login to continue")}</p>
      <button type="button" className={styles.button} onClick={logIn}>
        {t("login")}
      </button>
    </div>
  );
}
