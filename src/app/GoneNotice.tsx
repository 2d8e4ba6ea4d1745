import { flushSync } from "react-dom";
import { useLayer } from "~/controls/layers";
import { goToPageKey } from "~/core/goToPageKey";
import { type GoneNotice as Notice, useNavigationState } from "~/core/navigationState";
import { localised, t } from "~/core/texts/texts";
import { FullScreenOverlay } from "./FullScreenOverlay";
import styles from "./GoneNotice.module.css";
import { startClient } from "./start";

/** The site refused this client for good. */
export function GoneNotice() {
  const notice = useNavigationState((s) => s.goneNotice);
  return notice && <Text {...notice} />;
}

const goHome = () => {
  // At once, so that the notice gives the focus back before the panels close: one that is open then hands it on to the
  // button that opened it.
  flushSync(() => useNavigationState.setState({ goneNotice: undefined }));
  if (useNavigationState.getState().route === "/dashboard") goToPageKey("Home");
  else startClient();
};

function Text({ title, message }: Notice) {
  // During the start there is nothing beneath it to go back to.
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
