import { flushSync } from "react-dom";
import { useLayer } from "~/controls/layers";
import { goToPageKey } from "~/core/goToPageKey";
import { type GoneNotice as Notice, useNavigationState } from "~/core/navigationState";
import { localised, t } from "~/core/texts/texts";
import { FullScreenOverlay } from "./FullScreenOverlay";
import styles from "./GoneNotice.module.css";
import { startClient } from "./start";

/** Shown when the back office responds with status 410, which means that the site is gone. */
export function GoneNotice() {
  const notice = useNavigationState((s) => s.goneNotice);
  return notice && <NoticeContent {...notice} />;
}

const goHome = () => {
  // Removes the notice immediately, so that the focus returns to an open menu first. The menu then closes and returns
  // the focus to the button that opened it.
  flushSync(() => useNavigationState.setState({ goneNotice: undefined }));
  if (useNavigationState.getState().route === "/dashboard") goToPageKey("Home");
  else startClient();
};

function NoticeContent({ title, message }: Notice) {
  // Back closes the notice on the dashboard, but not during the start, because there is no page to return to yet.
  useLayer(useNavigationState((s) => s.route) === "/dashboard", goHome);
  return (
    <FullScreenOverlay className={styles.notice}>
      <main role="alert">
        <h1 className={styles.title}>{title}</h1>
        <p className={styles.message}>{localised(message)}</p>
        <button type="button" className={`readable ${styles.home}`} onClick={goHome}>
          {t("MenuHome")}
        </button>
      </main>
    </FullScreenOverlay>
  );
}
