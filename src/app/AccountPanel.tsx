/*
 * Shows the login form or the player's account in a panel with a header, depending on the login
 * state. The header and the screen below follow `showsAccount`, a delayed copy of that state, so
 * that title, logout button and content change together. The screen's key changes with it too,
 * which mounts the other screen afresh.
 */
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
  const { loggedIn: isLoggedIn, forgotPasswordMode } = useLoginState();
  const open = useNavigationState((s) => s.openMenu === "account");
  // After a login, a closed panel keeps the login form until the panel opens again. The account screen would load data
  // that isn't needed yet.
  const [showsAccount, setShowsAccount] = useState(isLoggedIn);
  // Setting state while rendering makes React render again before it shows anything. For example,
  // a login with the panel closed changes nothing until `open` becomes true, but a logout switches
  // to the guest form at once, even in a closed panel.
  if (showsAccount !== isLoggedIn && (open || !isLoggedIn)) setShowsAccount(isLoggedIn);
  const screen = showsAccount ? shellScreens.playerPanel : shellScreens.guestPanel;

  const title = useRef<HTMLHeadingElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the form changes, because that removes the focused button
  useEffect(() => {
    // Browsers move the focus to the body when the focused element is removed. Only then does the
    // title take it, so a field that already has the focus keeps it.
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
          className={`readable ${styles.title} ${showsAccount ? "" : styles.guest}`}
        >
          {t(showsAccount ? "My Account" : forgotPasswordMode ? "forgotPassword" : "login")}
        </h2>
        {showsAccount && (
          <LogoutButton className={`readable ${styles.button}`} aria-label={t("Logout")}>
            <MdLogout aria-hidden="true" />
          </LogoutButton>
        )}
      </header>
      <div className={styles.content}>
        <Screen key={String(showsAccount)} screen={screen} />
      </div>
    </div>
  );
}
