/*
 * Renders the bar of main buttons at the bottom of the screen, with one list of items for guests
 * and another for players. Each item carries its own action, which either goes to a page or
 * toggles a menu. The open menu comes from the navigation state, so a button's expanded state
 * stays right even if the menu is closed elsewhere.
 */
import type { IconType } from "react-icons";
import {
  MdAccountBalanceWallet,
  MdCardGiftcard,
  MdHome,
  MdLocalOffer,
  MdMail,
  MdSupportAgent,
} from "react-icons/md";
import { openContactLink } from "~/controls/outside/contactLinks";
import { quickContacts } from "~/controls/outside/offeredContacts";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { useLoginState } from "~/core/session";
import { commonViewData } from "~/core/siteState";
import { type TextKey, t } from "~/core/texts/texts";
import { useUnreadMessages } from "~/core/unreadMessages";
import styles from "./BottomMenu.module.css";
import { toggleMenu } from "./menus";

/**
 * `menu` names the menu that the button toggles. Items that go to a page leave it out.
 */
type Item = { label: TextKey; icon: IconType; choose: () => void; menu?: "wallet" | "contact" };

/** Opens or closes the contact menu. If the site has no contact channels, `openContactLink` shows a message. */
const openContacts = () => {
  // The site's data is read at the tap, not while rendering, so the choice follows the channels
  // that are offered at that moment.
  if (quickContacts(commonViewData()).length > 0) toggleMenu("contact");
  else openContactLink("LiveChatUrl");
};

const home: Item = { label: "MenuHome", icon: MdHome, choose: () => goToPageKey("Home") };
const liveChat: Item = {
  label: "LiveChat",
  icon: MdSupportAgent,
  choose: openContacts,
  menu: "contact",
};
/**
 * A constant of its own, because `BottomMenu` finds the item for the unread badge by comparing
 * with this object.
 */
const memo: Item = { label: "MenuMemo", icon: MdMail, choose: () => goToPageKey("InboxMemo") };

const guestItems: Item[] = [
  home,
  { label: "Promos", icon: MdLocalOffer, choose: () => goToPageKey("Promo", { remount: true }) },
  liveChat,
];

const playerItems: Item[] = [
  home,
  { label: "MyPromo", icon: MdCardGiftcard, choose: () => goToPageKey("userPromotion") },
  { label: "MenuFunds", icon: MdAccountBalanceWallet, choose: () => toggleMenu("wallet"), menu: "wallet" },
  memo,
  liveChat,
];

export function BottomMenu() {
  const loggedIn = useLoginState((s) => s.loggedIn);
  const open = useNavigationState((s) => s.openMenu);
  const unread = useUnreadMessages();

  return (
    <nav className={styles.bar}>
      {(loggedIn ? playerItems : guestItems).map((item) => {
        // Without a `menu`, `aria-expanded` is undefined and React leaves the attribute out, so
        // page buttons aren't announced as collapsible. The badge shortens its number, but its
        // label keeps the exact one: 99 is shown as "99", and 100 as "99+" with the label still
        // counting 100.
        const { label, icon: Icon, choose, menu } = item;
        return (
          <button
            key={label}
            type="button"
            className={`${styles.item} ${menu === "wallet" ? styles.wallet : ""}`}
            aria-expanded={menu && menu === open}
            data-menu={menu}
            onClick={choose}
          >
            <span className={`${menu === "wallet" ? "readable" : "outlined-text"} ${styles.icon}`}>
              <Icon aria-hidden="true" />
            </span>
            <span className={`outlined-text ${styles.label}`}>{t(label)}</span>
            {item === memo && unread > 0 && (
              <span className={styles.badge} role="img" aria-label={t("{count} unread", { count: unread })}>
                {unread > 99 ? "99+" : unread}
              </span>
            )}
          </button>
        );
      })}
    </nav>
  );
}
