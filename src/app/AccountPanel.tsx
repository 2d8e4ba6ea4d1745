import { useState } from "react";
import { MdClose, MdLogout } from "react-icons/md";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { logout } from "~/core/logout";
import { useLoginState } from "~/core/session";
import { t } from "~/core/texts/texts";
import styles from "./AccountPanel.module.css";
import { framePlaces } from "./framePlaces";
import { closeMenus } from "./menus";
import { Screen } from "./Screen";

export function AccountPanel() {
  const { loggedIn, forgotPasswordMode } = useLoginState();
  const [leaving, setLeaving] = useState(false);
  const screen = loggedIn ? framePlaces.playerPanel : framePlaces.visitorPanel;

  const leave = async () => {
    setLeaving(true);
    const left = await logout();
    setLeaving(false);
    if (!left) void showDialog({ kind: "warning", message: "Unable to Logout..." });
  };

  return (
    <div className={styles.panel}>
      <header className={styles.header}>
        <button type="button" className={styles.button} aria-label={t("Close")} onClick={closeMenus}>
          <MdClose aria-hidden="true" />
        </button>
        <h2 className={loggedIn ? styles.title : `${styles.title} ${styles.visitor}`}>
          {t(loggedIn ? "My Account" : forgotPasswordMode ? "forgotPassword" : "login")}
        </h2>
        {loggedIn && (
          <Button className={styles.button} aria-label={t("Logout")} disabled={leaving} onClick={leave}>
            <MdLogout aria-hidden="true" />
          </Button>
        )}
      </header>
      <div className={styles.content}>
        {leaving ? (
          <LoadingBox />
        ) : screen ? (
          <Screen key={String(loggedIn)} screen={screen} />
        ) : (
          <p className={styles.empty}>{t("Coming soon")}</p>
        )}
      </div>
    </div>
  );
}
