import { blurTextField, closeMenus } from "~/core/goToPageKey";
import { type NavigationState, useNavigationState } from "~/core/navigationState";

/** Opening one closes the others. */
export const openMenu = (menu: NonNullable<NavigationState["openMenu"]>) => {
  blurTextField();
  useNavigationState.setState({ openMenu: menu, subMenu: undefined });
};

/** The same one again closes it. */
export const toggleMenu = (menu: "wallet" | "contact") =>
  useNavigationState.getState().openMenu === menu ? closeMenus() : openMenu(menu);

/** "Funds" and "Games" unfold beside the side menu. The same one again folds it up. */
export const toggleSubMenu = (name: "funds" | "games") =>
  useNavigationState.setState(({ subMenu }) => ({ subMenu: subMenu === name ? undefined : name }));
