/*
 * Builds the list of side menu entries from the site's data, the login state and the template.
 * Fixed entries come from `builtIn`, and up to two more are made by `createCustomEntry` from the
 * site's own titles and targets. The array in `sideMenuEntries` sets the order: each optional
 * entry is a condition that yields either the entry or a falsy value, and the final filter removes
 * the latter. Entries only describe their action as data; nothing is opened here.
 */
import type { IconType } from "react-icons";
import {
  MdAccountBalanceWallet,
  MdCardGiftcard,
  MdConfirmationNumber,
  MdFeedback,
  MdGroupAdd,
  MdHome,
  MdInfoOutline,
  MdLanguage,
  MdSportsEsports,
  MdSupportAgent,
  MdWebAsset,
} from "react-icons/md";
import { linkTarget } from "~/controls/outside/linkTarget";
import type { PageKey } from "~/core/pages";
import type { CommonViewData } from "~/core/records/commonViewData";
import type { TextKey } from "~/core/texts/texts";
import { findGameCategories } from "~/games/gameCategories";

/**
 * What a tap should do, told apart by `kind`, so each kind carries only the data it needs.
 */
type Action =
  | { kind: "page"; page: PageKey; remount?: boolean }
  | { kind: "subMenu"; name: "funds" | "games" }
  | { kind: "language" }
  | { kind: "link"; url: string };

export type SideMenuEntry = {
  /** Translation key of a built-in entry. Custom entries have a `title` instead. */
  label?: TextKey;
  /**
   * The site's own wording, which is shown as it is and not looked up as a translation key.
   */
  title?: string;
  icon: IconType;
  /** File name of the site's own image for the entry. */
  picture?: string;
  action: Action;
};

const pageAction = (key: PageKey): Action => ({ kind: "page", page: key });

/**
 * The keys matter beyond this module's list: a custom entry whose title equals a key takes over
 * that action. `satisfies` checks the entries but keeps the exact keys, which `isBuiltIn` relies
 * on for its type.
 */
const builtIn = {
  Home: { label: "MenuHome", icon: MdHome, action: pageAction("Home") },
  Funds: { label: "MenuFunds", icon: MdAccountBalanceWallet, action: { kind: "subMenu", name: "funds" } },
  Games: { label: "MenuGames", icon: MdSportsEsports, action: { kind: "subMenu", name: "games" } },
  Promo: { label: "Promos", icon: MdCardGiftcard, action: { kind: "page", page: "Promo", remount: true } },
  Referral: { label: "MenuReferral", icon: MdGroupAdd, action: pageAction("Referral") },
  "Hasil Togel": { label: "Hasil Togel", icon: MdConfirmationNumber, action: pageAction("Hasil Togel") },
  Info: { label: "MenuInfo", icon: MdInfoOutline, action: pageAction("Info") },
  "Contact Us": { label: "MenuContactUs", icon: MdSupportAgent, action: pageAction("Contact Us") },
  Language: { label: "MenuLanguage", icon: MdLanguage, action: { kind: "language" } },
  ComplaintForm: { label: "ComplaintForm", icon: MdFeedback, action: pageAction("ComplaintForm") },
} satisfies Record<string, SideMenuEntry>;

/**
 * `Object.hasOwn` ignores inherited names, so a title such as "constructor" isn't taken for a
 * built-in entry. The match is exact: "Info" matches, "info" and the label "MenuInfo" don't.
 */
const isBuiltIn = (title: string): title is keyof typeof builtIn => Object.hasOwn(builtIn, title);

/**
 * Returns a menu entry that the site has added, or `undefined` if the title or the target is missing. An entry with the
 * title of a built-in entry has the target of the built-in entry.
 */
const createCustomEntry = (
  title: string | undefined,
  picture: string | undefined,
  siteAction?: Action,
): SideMenuEntry | undefined => {
  // Only the action is borrowed; title and picture stay the site's own. With the title "Info", the
  // entry opens the page Info even if `siteAction` is undefined.
  const action = title && isBuiltIn(title) ? builtIn[title].action : siteAction;
  return title && action ? { title, picture, icon: MdWebAsset, action } : undefined;
};

/**
 * Limits the input to the fields that are read, so callers can pass the whole `CommonViewData`.
 */
type Site = Pick<CommonViewData, "settings" | "customMenus" | "showComplaintForm" | "categories">;

export const sideMenuEntries = (
  { settings, customMenus, showComplaintForm, categories }: Site,
  { loggedIn, template }: { loggedIn: boolean; template?: string },
): SideMenuEntry[] => {
  // The first custom entry takes its title from `settings`, the second from `customMenus`. The
  // first opens a page and needs `content`; the second opens a link and needs a URL that
  // `linkTarget` accepts, which "#" isn't.
  const { content, logo, title2, url2, logo2 } = customMenus;
  return [
    builtIn.Home,
    loggedIn && builtIn.Funds,
    findGameCategories(categories).length > 0 && builtIn.Games,
    builtIn.Promo,
    !settings.referralMenuOff && builtIn.Referral,
    settings.customMenu &&
      createCustomEntry(
        settings.customMenuTitle,
        logo,
        content ? pageAction("webviewScreenPath") : undefined,
      ),
    settings.customMenu2 &&
      createCustomEntry(title2, logo2, url2 && linkTarget(url2) ? { kind: "link", url: url2 } : undefined),
    template === "fennic" && builtIn["Hasil Togel"],
    builtIn.Info,
    builtIn["Contact Us"],
    builtIn.Language,
    showComplaintForm && builtIn.ComplaintForm,
  ].filter((entry) => !!entry);
};
