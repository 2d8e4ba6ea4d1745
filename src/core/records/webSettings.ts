import { readContact } from "./contacts";
import { title } from "./plainText";
import { flag, object, text } from "./read";

export type WebSettings = {
  webTitle?: string;
  logo?: string;
  /** The site is open to players. */
  open: boolean;
  currencyCode?: string;
  /** ID of the site, not of the player. */
  agentId?: string;
  /** The site's URLs, the main one first. */
  webUrls: string[];
  chatUrl?: string;
  chatLicence?: string;
  jackpotPicture?: string;
  mobileBottomBar: boolean;
  customMenu: boolean;
  customMenuTitle?: string;
  customMenu2: boolean;
  /** The funds menu shows its referral entry only if this is `false`, not if it is `undefined`. */
  referralMenuOff?: boolean;
  emailSubscription: boolean;
  otpReferral: boolean;
  socialLogin: boolean;
  registerInOneStep: boolean;
  pusherKey?: string;
  pusherCluster?: string;
};

export const readWebSettings = (value: unknown): WebSettings => {
  const raw = object(value) ?? {};
  return {
    webTitle: title(raw.webTitle),
    logo: text(raw.websiteLogo_mobile),
    open: flag(raw.websiteStatus, false),
    currencyCode: text(raw.currencyCode),
    agentId: text(raw.agent_id),
    webUrls: (text(raw.webUrl) ?? "").split(",").flatMap((url) => url.trim() || []),
    chatUrl: readContact(raw.chatUrl),
    chatLicence: text(raw.chatLicence),
    jackpotPicture: text(raw.progressive_img_mobile),
    mobileBottomBar: flag(raw.isMobileBottomBar, false),
    customMenu: flag(raw.isOnCustomMenu, false),
    customMenuTitle: title(raw.custom_menu_title),
    customMenu2: flag(raw.isOnCustomMenu2, false),
    referralMenuOff: raw.isOffReferralMenu == null ? undefined : flag(raw.isOffReferralMenu, false),
    emailSubscription: flag(raw.is_email_subscription, false),
    otpReferral: flag(raw.has_otp_refferal, false),
    socialLogin: flag(raw.social_login, false),
    registerInOneStep: flag(raw.register_form_no_steps, false),
    pusherKey: text(raw.pusher_key),
    pusherCluster: text(raw.pusher_cluster),
  };
};
