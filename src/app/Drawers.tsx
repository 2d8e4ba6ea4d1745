import { useEffect } from "react";
import { firstPageReady } from "~/core/firstPage";
import { closeMenus } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { useLoginState } from "~/core/session";
import { loadTexts } from "~/core/texts/language";
import { t } from "~/core/texts/texts";
import { Drawer } from "./Drawer";
import styles from "./Drawers.module.css";
import { Screen, startScreenOf } from "./Screen";
import { shellScreens } from "./shellScreens";

const sideMenu = startScreenOf(() => import("./SideMenu"), "SideMenu");
const accountPanel = startScreenOf(() => import("./AccountPanel"), "AccountPanel");

// Loads the drawers and the translations of all pages right after the first page, so that they are ready at the first
// tap.
void firstPageReady.then(() => {
  loadTexts("pages").catch(() => {});
  sideMenu.preload();
  accountPanel.preload();
});

/** Side menu, account panel, and the overlay that dims the page next to them. */
export function Drawers() {
  const open = useNavigationState((s) => s.openMenu);
  const loggedIn = useLoginState((s) => s.loggedIn);
  const { preload } = loggedIn ? shellScreens.playerPanel : shellScreens.guestPanel;
  useEffect(() => void firstPageReady.then(preload), [preload]);
  return (
    <>
      <button
        type="button"
        className={`${styles.dim} ${open === "menu" || open === "account" ? styles.shown : ""}`}
        tabIndex={-1}
        aria-hidden="true"
        onClick={closeMenus}
      />
      <Drawer side="left" open={open === "menu"} label={t("Menu")} className={styles.menu}>
        <Screen screen={sideMenu} />
      </Drawer>
      <Drawer
        side="right"
        open={open === "account"}
        label={t(loggedIn ? "My Account" : "login")}
        className={styles.account}
      >
        <Screen screen={accountPanel} />
      </Drawer>
    </>
  );
}
