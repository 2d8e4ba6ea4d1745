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
import { gameCategoriesOf } from "~/games/gameCategories";

type Action =
  | { kind: "page"; page: PageKey; afresh?: boolean }
  | { kind: "subMenu"; name: "funds" | "games" }
  | { kind: "language" }
  | { kind: "link"; address: string };

export type SideMenuEntry = {
  /** A text of ours; an entry of the site's own has a `title` instead. */
  label?: TextKey;
  title?: string;
  icon: IconType;
  /** File name of the site's own picture. */
  picture?: string;
  action: Action;
};

const page = (key: PageKey): Action => ({ kind: "page", page: key });

const builtIn = {
  Home: { label: "MenuHome", icon: MdHome, action: page("Home") },
  Funds: { label: "MenuFunds", icon: MdAccountBalanceWallet, action: { kind: "subMenu", name: "funds" } },
  Games: { label: "MenuGames", icon: MdSportsEsports, action: { kind: "subMenu", name: "games" } },
  Promo: { label: "Promos", icon: MdCardGiftcard, action: { kind: "page", page: "Promo", afresh: true } },
  Referral: { label: "MenuReferral", icon: MdGroupAdd, action: page("Referral") },
  "Hasil Togel": { label: "Hasil Togel", icon: MdConfirmationNumber, action: page("Hasil Togel") },
  Info: { label: "MenuInfo", icon: MdInfoOutline, action: page("Info") },
  "Contact Us": { label: "MenuContactUs", icon: MdSupportAgent, action: page("Contact Us") },
  Language: { label: "MenuLanguage", icon: MdLanguage, action: { kind: "language" } },
  ComplaintForm: { label: "ComplaintForm", icon: MdFeedback, action: page("ComplaintForm") },
} satisfies Record<string, SideMenuEntry>;

const isBuiltIn = (title: string): title is keyof typeof builtIn => Object.hasOwn(builtIn, title);

/** An entry that the site adds, if it has a title and leads somewhere. Titled like one of ours, it does the same. */
const custom = (
  title: string | undefined,
  picture: string | undefined,
  ownAction?: Action,
): SideMenuEntry | undefined => {
  const action = title && isBuiltIn(title) ? builtIn[title].action : ownAction;
  return title && action ? { title, picture, icon: MdWebAsset, action } : undefined;
};

type Site = Pick<CommonViewData, "settings" | "customMenus" | "showComplaintForm" | "categories">;

export const sideMenuEntries = (
  { settings, customMenus, showComplaintForm, categories }: Site,
  { loggedIn, template }: { loggedIn: boolean; template?: string },
): SideMenuEntry[] => {
  const { content, logo, title2, url2, logo2 } = customMenus;
  return [
    builtIn.Home,
    loggedIn && builtIn.Funds,
    gameCategoriesOf(categories).length > 0 && builtIn.Games,
    builtIn.Promo,
    !settings.referralMenuOff && builtIn.Referral,
    settings.customMenu &&
      custom(settings.customMenuTitle, logo, content ? page("webviewScreenPath") : undefined),
    settings.customMenu2 &&
      custom(title2, logo2, url2 && linkTarget(url2) ? { kind: "link", address: url2 } : undefined),
    template === "fennic" && builtIn["Hasil Togel"],
    builtIn.Info,
    builtIn["Contact Us"],
    builtIn.Language,
    showComplaintForm && builtIn.ComplaintForm,
  ].filter((entry) => !!entry);
};
