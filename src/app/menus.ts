/*
 * Opens and closes menus through the navigation state, whose single `openMenu` field allows one
 * open menu at a time.
 */
import { blurTextField, closeMenus } from "~/core/goToPageKey";
import { type NavigationState, useNavigationState } from "~/core/navigationState";

/** Opens a menu and closes the others. */
export const openMenu = (menu: NonNullable<NavigationState["openMenu"]>) => {
  blurTextField();
  useNavigationState.setState({ openMenu: menu, subMenu: undefined });
};

export const toggleMenu = (menu: "wallet" | "contact") =>
  useNavigationState.getState().openMenu === menu ? closeMenus() : openMenu(menu);

/**
 * Leaves `openMenu` alone; naming the sub-menu that is already open closes it.
 */
export const toggleSubMenu = (name: "funds" | "games") =>
  useNavigationState.setState(({ subMenu }) => ({ subMenu: subMenu === name ? undefined : name }));
