import { firstPage } from "~/core/firstPage";
import { useNavigationState } from "~/core/navigationState";
import { useLoginState } from "~/core/session";
import { t } from "~/core/texts/texts";
import { Drawer } from "./Drawer";
import styles from "./Drawers.module.css";
import { closeMenus } from "./menus";
import { Screen, screenOf } from "./Screen";

const sideMenu = screenOf(() => import("./SideMenu"), "SideMenu");
const accountPanel = screenOf(() => import("./AccountPanel"), "AccountPanel");

// By the first tap the drawers are there too.
void firstPage.then(() => {
  sideMenu.preload();
  accountPanel.preload();
});

/** Side menu and account panel, and what dims the page beside them. */
export function Drawers() {
  const { menuClosed, accountPanelOpen } = useNavigationState();
  const loggedIn = useLoginState((s) => s.loggedIn);
  return (
    <>
      <button
        type="button"
        className={`${styles.dim} ${!menuClosed || accountPanelOpen ? styles.shown : ""}`}
        tabIndex={-1}
        aria-label={t("Close")}
        onClick={closeMenus}
      />
      <Drawer side="left" open={!menuClosed} label={t("Menu")} className={styles.menu}>
        <Screen screen={sideMenu} />
      </Drawer>
      <Drawer
        side="right"
        open={accountPanelOpen}
        label={t(loggedIn ? "My Account" : "login")}
        className={styles.account}
      >
        <Screen screen={accountPanel} />
      </Drawer>
    </>
  );
}
