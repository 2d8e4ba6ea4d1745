import { openAccountPanel } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import type { PageKey } from "~/core/pages";
import { t } from "~/core/texts/texts";
import styles from "./LoginNeeded.module.css";

/** In place of a page that is for players only. Who logs in comes back to it. */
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
