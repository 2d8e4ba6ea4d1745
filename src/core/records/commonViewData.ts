import { absoluteSiteUrl } from "../siteState";
import { languages } from "../texts/languages";
import { type ContactChannels, readContacts } from "./contacts";
import { title } from "./plainText";
import { flag, listOf, object, type Raw, text, texts } from "./read";
import { readWebSettings, type WebSettings } from "./webSettings";

export type Country = { code: string; name: string; phone: string };

/** Custom menu entries of a site: a page with HTML, and a link. */
type CustomMenus = {
  content?: string;
  logo?: string;
  title2?: string;
  url2?: string;
  logo2?: string;
};

/** The site-wide settings that any screen may need. */
export type CommonViewData = {
  exception?: string;
  message?: string;
  announcement?: string;
  agentObjectId?: string;
  playerObjectId?: string;
  baseFileUrl?: string;
  themeNumber?: string;
  /** Slugs of the game categories, in the site's order. */
  categories: string[];
  /** Unparsed games by category. */
  games: unknown;
  banners: Raw[];
  languages: string[];
  countries: Country[];
  footerPaymentLogos: string[];
  customMenus: CustomMenus;
  showComplaintForm: boolean;
  hideMemberLevelPage: boolean;
  smsPasswordReset: boolean;
  forceResetEmailPhone?: string;
  forceResetUserName: boolean;
  registerPasswordPattern?: string;
  contacts: ContactChannels;
  settings: WebSettings;
};

const readLanguages = (value: unknown): string[] =>
  listOf(value, (option) => {
    const name = text(option.name)?.toLowerCase();
    return Object.keys(languages).find((known) => known.toLowerCase() === name);
  });

/** Returns the slug of a category. The back office calls the same category "p2p" or "poker". */
export const categorySlug = (name: string): string => {
  const slug = name.trim().toLowerCase();
  return slug === "p2p" ? "poker" : slug;
};

export const readCountries = (value: unknown): Country[] =>
  Object.entries(object(value) ?? {}).flatMap(([code, entry]) => {
    const country = object(entry);
    const phone = text(country?.phone);
    return phone ? [{ code, name: text(country?.name) ?? code, phone }] : [];
  });

const readCustomMenus = (value: unknown): CustomMenus => {
  const raw = object(value) ?? {};
  return {
    content: text(raw.custom_menu_mobile),
    logo: text(raw.custom_menu_logo),
    title2: title(raw.custom_menu2_title),
    url2: text(raw.custom_menu2_url),
    logo2: text(raw.custom_menu2_logo),
  };
};

const readFlagIgnoringCase = (value: unknown): boolean =>
  String(value).toLowerCase() === "true" || flag(value, false);

export const readCommonViewData = (value: unknown): CommonViewData => {
  const response = object(value) ?? {};
  const exception = text(response.exception);
  // Ignores all fields of an error response except `exception` and `message`.
  const raw: Raw = exception ? {} : response;
  return {
    exception,
    message: exception && text(response.message),
    announcement: title(raw.annoucement),
    agentObjectId: text(raw.agent_ob_id),
    playerObjectId: text(raw.player_object_id),
    baseFileUrl: absoluteSiteUrl(text(raw.base_file_url)),
    themeNumber: text(raw.theme_number),
    categories: [...new Set(texts(raw.categories).map(categorySlug))],
    games: raw.games_data,
    banners: listOf(raw.babysite_sliding_banners, (banner) => banner),
    languages: readLanguages(raw.agent_lang_opts),
    countries: readCountries(raw.countryList),
    footerPaymentLogos: listOf(raw.footer_payment_logos, (logo) => text(logo.src)),
    customMenus: readCustomMenus(raw.website_contents),
    showComplaintForm: flag(raw.is_show_complaint_form, false),
    hideMemberLevelPage: flag(raw.is_hide_member_level_page, true),
    smsPasswordReset: flag(raw.isPwdResetSmsAllowed) ?? flag(raw.isPwdresetsmsAllowed, false),
    forceResetEmailPhone: text(raw.force_reset_email_phone),
    forceResetUserName: readFlagIgnoringCase(raw.force_reset_username),
    registerPasswordPattern: text(raw.register_pwd_regex),
    contacts: readContacts(raw.babysite_cs_contacts),
    settings: readWebSettings(raw.website_settings),
  };
};
