import { useRef } from "react";
import { useLayer } from "~/controls/layers";
import { goToPageKey } from "~/core/goToPageKey";
import { type GoneNotice as Notice, useNavigationState } from "~/core/navigationState";
import { localised, t } from "~/core/texts/texts";
import styles from "./GoneNotice.module.css";
import { startClient } from "./start";
import { useHeldFocus } from "./useHeldFocus";

/** The site refused this client for good. */
export function GoneNotice() {
  const notice = useNavigationState((s) => s.goneNotice);
  return notice && <Cover {...notice} />;
}

const goHome = () => {
  useNavigationState.setState({ goneNotice: undefined });
  if (useNavigationState.getState().route === "/dashboard") goToPageKey("Home");
  else startClient();
};

function Cover({ title, message }: Notice) {
  const box = useRef<HTMLElement>(null);
  useHeldFocus(box, true);
  // During the start there is nothing beneath it to go back to.
  useLayer(useNavigationState((s) => s.route) === "/dashboard", goHome);
  return (
    <main ref={box} className={styles.notice} role="alert" tabIndex={-1}>
      <h1 className={styles.title}>{title}</h1>
      <p className={styles.message}>{localised(message)}</p>
      <button type="button" className={styles.home} onClick={goHome}>
        {t("MenuHome")}
      </button>
    </main>
  );
}
