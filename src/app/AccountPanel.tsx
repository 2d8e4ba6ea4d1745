import { useEffect, useRef, useState } from "react";
import { MdClose, MdLogout } from "react-icons/md";
import { IconButton } from "~/controls/IconButton";
import { closeMenus } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { useLoginState } from "~/core/session";
import { t } from "~/core/texts/texts";
import { LogoutButton } from "~/player/LogoutButton";
import styles from "./AccountPanel.module.css";
import { Screen } from "./Screen";
import { shellScreens } from "./shellScreens";

export function AccountPanel() {
  const { loggedIn: isIn, forgotPasswordMode } = useLoginState();
  const open = useNavigationState((s) => s.openMenu === "account");
  // After a login the panel slides away with the login form in it: the account would load for nothing.
  const [loggedIn, setLoggedIn] = useState(isIn);
  if (loggedIn !== isIn && (open || !isIn)) setLoggedIn(isIn);
  const screen = loggedIn ? shellScreens.playerPanel : shellScreens.visitorPanel;

  const title = useRef<HTMLHeadingElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another form has come, and the button that led to it is gone
  useEffect(() => {
    if (open && document.activeElement === document.body) title.current?.focus();
  }, [forgotPasswordMode]);

  return (
    <div className={styles.panel}>
      <header className={styles.header}>
        <IconButton
          icon={MdClose}
          label={t("Close")}
          className={`readable ${styles.button}`}
          onClick={closeMenus}
        />
        <h2
          ref={title}
          tabIndex={-1}
          className={`readable ${styles.title} ${loggedIn ? "" : styles.visitor}`}
        >
          {t(loggedIn ? "My Account" : forgotPasswordMode ? "forgotPassword" : "login")}
        </h2>
        {loggedIn && (
          <LogoutButton className={`readable ${styles.button}`} aria-label={t("Logout")}>
            <MdLogout aria-hidden="true" />
          </LogoutButton>
        )}
      </header>
      <div className={styles.content}>
        <Screen key={String(loggedIn)} screen={screen} />
      </div>
    </div>
  );
}
