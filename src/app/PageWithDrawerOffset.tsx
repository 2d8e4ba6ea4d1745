import type { ReactNode } from "react";
import { useNavigationState } from "~/core/navigationState";
import { ContactQuickMenu } from "./ContactQuickMenu";
import styles from "./PageWithDrawerOffset.module.css";
import { WalletQuickMenu } from "./WalletQuickMenu";

type Props = { connected: boolean; bottom: ReactNode; children: ReactNode };

/** Moves the page aside for an open drawer. The page is passed as `children`, so that menus don't render it again. */
export function PageWithDrawerOffset({ connected, bottom, children }: Props) {
  const { openMenu, subMenu } = useNavigationState();
  const drawerOpen = openMenu === "menu" || openMenu === "account";
  const offsetClass =
    openMenu === "account" ? styles.forPanel : subMenu ? styles.forWideMenu : styles.forMenu;
  return (
    <div className={styles.container} inert={drawerOpen || !connected}>
      <div className={`${styles.page} ${drawerOpen ? offsetClass : ""}`}>{children}</div>
      {bottom}
      {openMenu === "wallet" && <WalletQuickMenu />}
      {openMenu === "contact" && <ContactQuickMenu />}
    </div>
  );
}
