/*
 * Builds the side menu from the site's settings, the login state and the template, and places an
 * open submenu right after its entry. Clicks go through `openEntry`, which toggles a submenu,
 * changes the page, or closes the menus and opens the language dialog or a link. The result comes
 * back through the navigation state, from which the highlighted entry, the expanded entry and the
 * width of the menu are derived.
 */
import { Fragment } from "react";
import { MdKeyboardDoubleArrowLeft } from "react-icons/md";
import { openWebLink } from "~/controls/dialogs/webFrame";
import { IconButton } from "~/controls/IconButton";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { closeMenus, goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { requiredPage } from "~/core/pageAfterLogin";
import { pageCategory, pageOf } from "~/core/pages";
import { useLoginState } from "~/core/session";
import { useSiteState, useTemplate } from "~/core/siteState";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { FundsMenu } from "./FundsMenu";
import { GamesMenu } from "./GamesMenu";
import { MenuEntry } from "./MenuEntry";
import { toggleSubMenu } from "./menus";
import { openLanguageDialog } from "./openLanguageDialog";
import styles from "./SideMenu.module.css";
import { type SideMenuEntry, sideMenuEntries } from "./sideMenuEntries";

const openEntry = ({ action, title = "" }: SideMenuEntry) => {
  // Comes before the check for a required step, so submenus can still be toggled while such a step
  // is pending.
  if (action.kind === "subMenu") return toggleSubMenu(action.name);
  // A required step has to be completed before other pages and links open.
  const required = requiredPage();
  if (required) return goToPageKey(required);
  if (action.kind === "page") return goToPageKey(action.page, { remount: action.remount });
  closeMenus();
  if (action.kind === "language") void openLanguageDialog();
  else void openWebLink(action.url, title);
};

/**
 * Returns a function that checks whether an entry contains the open page. While a submenu is open, only its own entry
 * is selected.
 */
const useIsSelected = () => {
  const { pageKey, subMenu } = useNavigationState();
  const page = pageOf(pageKey);
  // Names the submenu that the open page belongs to. For other pages it is `undefined`, so no
  // submenu entry is selected unless a submenu is open.
  const group = pageCategory(page) ? "games" : page === "Deposit" ? "funds" : undefined;
  return ({ action }: SideMenuEntry) => {
    // An open submenu takes precedence over the page's group. With `funds` open on a game page,
    // the funds entry is selected; once the submenu closes, the games entry is selected again.
    if (action.kind === "subMenu") return action.name === (subMenu ?? group);
    return !subMenu && action.kind === "page" && pageOf(action.page) === page;
  };
};

export function SideMenu() {
  const common = useSiteState((s) => s.common);
  const template = useTemplate();
  const loggedIn = useLoginState((s) => s.loggedIn);
  const subMenu = useNavigationState((s) => s.subMenu);
  const isSelected = useIsSelected();
  const entries = common ? sideMenuEntries(common, { loggedIn, template }) : [];
  // Stays `undefined` if no entry matches the open submenu. The menu then isn't widened, and no
  // submenu is rendered.
  const openSubMenuEntry = entries.find(({ action }) => action.kind === "subMenu" && action.name === subMenu);
  return (
    <div className={`${styles.menu} ${openSubMenuEntry ? styles.wide : ""}`}>
      <nav className={styles.column}>
        {entries.map((entry, position) => {
          const Icon = entry.icon;
          const picture = entry.picture && staticFile("/ImageFile/", entry.picture);
          // A submenu entry can be selected just because of the open page, so `expanded` also
          // checks `subMenu`: on `Deposit` with no submenu open, the funds entry is selected but
          // not expanded. Other entries get `undefined`, which omits `aria-expanded`.
          const selected = isSelected(entry);
          return (
            <Fragment key={entry.label ?? `${entry.title} ${entry.action.kind}`}>
              <MenuEntry
                position={position}
                label={entry.label ? t(entry.label) : entry.title}
                icon={
                  picture ? (
                    <NetworkPicture url={picture} alt="" width={35} height={35} fallback={<Icon />} />
                  ) : (
                    <Icon aria-hidden="true" />
                  )
                }
                selected={selected}
                expanded={entry.action.kind === "subMenu" ? selected && !!subMenu : undefined}
                onClick={() => openEntry(entry)}
              />
              {entry === openSubMenuEntry && <SubMenu name={subMenu} />}
            </Fragment>
          );
        })}
        <IconButton
          icon={MdKeyboardDoubleArrowLeft}
          label={t("Close")}
          className={`readable ${styles.close}`}
          onClick={closeMenus}
        />
      </nav>
    </div>
  );
}

/**
 * Shown next to the menu. In the document, the submenu follows its entry, so that Tab and screen readers reach it next.
 */
function SubMenu({ name }: { name?: "funds" | "games" }) {
  // The empty button closes the menus when the area beside the entries is tapped. Tab and screen
  // readers skip it, because the menu's own close button does the same.
  return (
    <div className={styles.subMenu}>
      {name === "funds" ? <FundsMenu /> : <GamesMenu />}
      <button type="button" className={styles.rest} tabIndex={-1} aria-hidden="true" onClick={closeMenus} />
    </div>
  );
}
