import { firstPage } from "~/core/firstPage";
import { useNavigationState } from "~/core/navigationState";
import { forcedPage } from "~/core/pageAfterLogin";
import { useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { BottomMenu } from "./BottomMenu";
import { ConnectionNotice } from "./ConnectionNotice";
import { ContactQuickMenu } from "./ContactQuickMenu";
import styles from "./Dashboard.module.css";
import { Drawer } from "./Drawer";
import { framePlaces } from "./framePlaces";
import { Header } from "./Header";
import { LiveChatButton } from "./LiveChatButton";
import { closeMenus } from "./menus";
import { PageHost } from "./PageHost";
import { Screen, screenOf } from "./Screen";
import { useConnected } from "./useConnected";
import { WalletQuickMenu } from "./WalletQuickMenu";

const sideMenu = screenOf(() => import("./SideMenu"), "SideMenu");
const accountPanel = screenOf(() => import("./AccountPanel"), "AccountPanel");

// By the first tap the drawers are there too.
void firstPage.then(() => {
  for (const screen of [sideMenu, accountPanel]) screen.load().catch(screen.forget);
});

/** Header, page and menus: the player is here from the end of the start to the end of the app. */
export function Dashboard() {
  const { menuClosed, subMenuOpen, accountPanelOpen, walletMenuShown, contactMenuShown, pageKey } =
    useNavigationState();
  const { loggedIn, sessionNumber } = useLoginState();
  const withBottomMenu = useSiteState((s) => s.common?.settings.mobileBottomBar);
  const connected = useConnected();

  const { balanceBar, realtimeNotices } = framePlaces;
  const drawerOpen = !menuClosed || accountPanelOpen;
  const aside = accountPanelOpen ? styles.forPanel : subMenuOpen ? styles.forWideMenu : styles.forMenu;
  const onForcedForm = loggedIn && (pageKey === "ChangeUsernamePath" || pageKey === "ResetPasswordPath");
  return (
    <div className={styles.frame}>
      <div className={styles.everything} inert={drawerOpen || !connected}>
        <div className={`${styles.stage} ${drawerOpen ? aside : ""}`}>
          <Header />
          {loggedIn && !onForcedForm && balanceBar && <Screen screen={balanceBar} quiet />}
          <PageHost key={sessionNumber} />
        </div>
        {withBottomMenu ? !onForcedForm && <BottomMenu /> : !forcedPage() && <LiveChatButton />}
        {walletMenuShown && <WalletQuickMenu />}
        {contactMenuShown && <ContactQuickMenu />}
      </div>
      {drawerOpen && (
        <button
          type="button"
          className={styles.dim}
          tabIndex={-1}
          aria-label={t("Close")}
          onClick={closeMenus}
        />
      )}
      <Drawer side="left" open={!menuClosed} label={t("Menu")} className={styles.menuDrawer}>
        <Screen screen={sideMenu} />
      </Drawer>
      <Drawer
        side="right"
        open={accountPanelOpen}
        label={t(loggedIn ? "My Account" : "login")}
        className={styles.accountDrawer}
      >
        <Screen screen={accountPanel} />
      </Drawer>
      {loggedIn && realtimeNotices && <Screen screen={realtimeNotices} quiet />}
      {!connected && <ConnectionNotice />}
    </div>
  );
}
