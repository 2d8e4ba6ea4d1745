import { Fragment } from "react";
import { MdKeyboardDoubleArrowLeft } from "react-icons/md";
import { openWebLink } from "~/controls/dialogs/webFrame";
import { IconButton } from "~/controls/IconButton";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { closeMenus, goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { forcedPage } from "~/core/pageAfterLogin";
import { pageCategory, pageOf } from "~/core/pages";
import { useLoginState } from "~/core/session";
import { useSiteState, useTemplate } from "~/core/siteState";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { FundsMenu } from "./FundsMenu";
import { GamesMenu } from "./GamesMenu";
import { MenuEntry } from "./MenuEntry";
import { toggleSubMenu } from "./menus";
import { openLanguages } from "./openLanguages";
import styles from "./SideMenu.module.css";
import { type SideMenuEntry, sideMenuEntries } from "./sideMenuEntries";

const choose = ({ action, title = "" }: SideMenuEntry) => {
  if (action.kind === "subMenu") return toggleSubMenu(action.name);
  // What the site demands of the player goes before everything else.
  const demanded = forcedPage();
  if (demanded) return goToPageKey(demanded);
  if (action.kind === "page") return goToPageKey(action.page, { afresh: action.afresh });
  closeMenus();
  if (action.kind === "language") void openLanguages();
  else void openWebLink(action.address, title);
};

/** The entry under which the open page is found, or the one that is unfolded. */
const useIsSelected = () => {
  const { pageKey, subMenu } = useNavigationState();
  const page = pageOf(pageKey);
  const group = pageCategory(page) ? "games" : page === "Deposit" ? "funds" : undefined;
  return ({ action }: SideMenuEntry) => {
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
  const unfolded = entries.find(({ action }) => action.kind === "subMenu" && action.name === subMenu);
  return (
    <div className={`${styles.menu} ${unfolded ? styles.wide : ""}`}>
      <nav className={styles.column}>
        {entries.map((entry, position) => {
          const Icon = entry.icon;
          const picture = entry.picture && staticFile("/ImageFile/", entry.picture);
          const selected = isSelected(entry);
          return (
            <Fragment key={entry.label ?? `${entry.title} ${entry.action.kind}`}>
              <MenuEntry
                position={position}
                label={entry.label ? t(entry.label) : entry.title}
                icon={
                  picture ? (
                    <NetworkPicture address={picture} alt="" width={35} height={35} failed={<Icon />} />
                  ) : (
                    <Icon aria-hidden="true" />
                  )
                }
                selected={selected}
                expanded={entry.action.kind === "subMenu" ? selected && !!subMenu : undefined}
                onClick={() => choose(entry)}
              />
              {entry === unfolded && <SubMenu name={subMenu} />}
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

/** Lies beside the menu, and right after its entry for whoever comes by keyboard. */
function SubMenu({ name }: { name?: "funds" | "games" }) {
  return (
    <div className={styles.subMenu}>
      {name === "funds" ? <FundsMenu /> : <GamesMenu />}
      <button type="button" className={styles.rest} tabIndex={-1} aria-hidden="true" onClick={closeMenus} />
    </div>
  );
}
