/*
 * Shows the top bar, where two buttons ask `openMenu` for a drawer and the one between them goes
 * to the home page. The bar keeps no state of its own. The name of the open menu comes back
 * through the navigation state and sets `aria-expanded`.
 */
import { MdMenu, MdPerson } from "react-icons/md";
import { IconButton } from "~/controls/IconButton";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { useLoginState } from "~/core/session";
import { siteTitle, t } from "~/core/texts/texts";
import styles from "./Header.module.css";
import { openMenu } from "./menus";
import { useSiteLogo } from "./siteBranding";

export function Header() {
  // One value serves both drawer buttons, so at most one of them is reported as expanded.
  const open = useNavigationState((s) => s.openMenu);
  const loggedIn = useLoginState((s) => s.loggedIn);
  const logo = useSiteLogo();
  // Used in two places: directly if there is no logo, and as the fallback of the logo's picture.
  // The button has its own `aria-label`, so the logo can have an empty `alt`.
  const title = <span className={styles.title}>{siteTitle()}</span>;
  return (
    <header className={`readable ${styles.bar}`}>
      <IconButton
        icon={MdMenu}
        label={t("Menu")}
        className={styles.menu}
        aria-expanded={open === "menu"}
        onClick={() => openMenu("menu")}
      />
      <button
        type="button"
        className={styles.home}
        aria-label={t("MenuHome")}
        onClick={() => goToPageKey("Home")}
      >
        {logo ? (
          <NetworkPicture
            className={styles.logo}
            url={logo}
            alt=""
            width={150}
            height={45}
            eager
            fallback={title}
          />
        ) : (
          title
        )}
      </button>
      <button
        type="button"
        className={styles.account}
        aria-label={t(loggedIn ? "My Account" : "login")}
        aria-expanded={open === "account"}
        onClick={() => openMenu("account")}
      >
        <span className={`readable ${styles.circle}`}>
          <MdPerson aria-hidden="true" />
        </span>
      </button>
    </header>
  );
}
