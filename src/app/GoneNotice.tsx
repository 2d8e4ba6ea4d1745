import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { localised, t } from "~/core/texts/texts";
import styles from "./GoneNotice.module.css";
import { startClient } from "./start";

/** The site refused this client for good. "Home" tries again. */
export function GoneNotice() {
  const notice = useNavigationState((s) => s.goneNotice);
  if (!notice) return null;
  const goHome = () => {
    useNavigationState.setState({ goneNotice: undefined });
    if (useNavigationState.getState().route === "/dashboard") goToPageKey("Home");
    else startClient();
  };
  return (
    <main className={styles.notice} role="alert">
      <h1 className={styles.title}>{notice.title}</h1>
      <p className={styles.message}>{localised(notice.message)}</p>
      <button type="button" className={styles.home} onClick={goHome}>
        {t("MenuHome")}
      </button>
    </main>
  );
}
