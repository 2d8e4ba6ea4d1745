import { leaveField, menusClosed } from "~/core/goToPageKey";
import { type NavigationState, useNavigationState } from "~/core/navigationState";

type Menu = "menu" | "account" | "wallet" | "contact";

const opened: Record<Menu, Partial<NavigationState>> = {
  menu: { menuClosed: false },
  account: { accountPanelOpen: true },
  wallet: { walletMenuShown: true },
  contact: { contactMenuShown: true },
};

export const closeMenus = () => useNavigationState.setState(menusClosed);

/** Opening one closes the others. */
export const openMenu = (menu: Menu) => {
  leaveField();
  useNavigationState.setState({ ...menusClosed, ...opened[menu] });
};

/** "Funds" and "Games" unfold beside the side menu. The same one again folds it up. */
export const toggleSubMenu = (name: "funds" | "games") =>
  useNavigationState.setState(({ subMenuName, subMenuOpen }) => ({
    subMenuName: name,
    subMenuOpen: subMenuName !== name || !subMenuOpen,
  }));
