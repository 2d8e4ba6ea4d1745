/*
 * Answers `/getCommonViewData` with one large JSON object that combines constant sample data with
 * values of the current request. `createCommonView` merges the constants with the site's settings,
 * the player of the session, and URLs that depend on the request. It builds the object anew for
 * each request, so a changed setting or a login takes effect with the next one. The odd spelling
 * of some keys and the mix of numbers, strings and booleans are part of the data that the client
 * receives.
 */
import type { Context } from "hono";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { categorySlugs, createGamesData } from "./catalogue.ts";
import { countryList } from "./countries.ts";
import { passwordPattern } from "./fieldValidation.ts";
import { realtimeKey, siteObjectId } from "./notifications.ts";
import { getRequiredDetails } from "./profile.ts";
import type { Settings } from "./settings.ts";
import type { Site } from "./site.ts";
import { customPage } from "./sitePages.ts";
import { timeZone } from "./siteTime.ts";
import { getImageUrl } from "./staticFiles.ts";

/**
 * Constant part of `website_settings`. `createCommonView` spreads it first and then adds the
 * values that depend on the settings, such as the currency, so a key of the same name there would
 * win over one here. Flags vary in type, for example 1 for `withdraw_new_bank`, but "1" for
 * `deposit_new_bank`.
 */
const webSettings = {
  id: 1,
  webTitle: "Demo Site",
  PageTitle: "Demo Site: games for everybody",
  googleAnalytics: "",
  chatUrl: "https://chat.example/demo",
  livechatCode: "",
  webUrl: "https://demo.example,https://www.demo.example",
  style_config_id2: "2",
  reason: "",
  chatLicence: "1234567",
  webHostSeo: "",
  canonicalUrl: "https://demo.example",
  isHas2ndPin: "1",
  custom_menu_title: "Tournament",
  isOnCustomMenu: "1",
  isOnCustomMenu2: "1",
  isOffReferralMenu: "0",
  is_email_subscription: "1",
  websiteFavicon: "demo-icon.png",
  progressive_img: "jackpot-1000x240.png",
  progressive_img_mobile: "jackpot-1000x240.png",
  websiteLogo_mobile: "demo-logo.png",
  websiteLogo: "demo-logo.png",
  time_zone: timeZone,
  withdraw_new_bank: 1,
  deposit_new_bank: "1",
  ewallet_status: 1,
  // ID of the site. Players whose user name contains this ID have to choose another user name.
  agent_id: "demosite",
  pulsa: "1",
  e_wallet: "1",
  crypto: "1",
  pusher_key: realtimeKey,
  pusher_cluster: "ap1",
  social_login: true,
  deposit_notice: "",
  withdraw_notice: "",
};

/**
 * The column lists at the end refer to the keys of this object. A reader has to trim the names and
 * compare them loosely: "WHATSAPP_2 " stands for `whatsapp_2`, and "e-mail" for `email`.
 * `LiveChatUrl` has no key here.
 */
const contacts = {
  email: "help@demo.example",
  phone: "+62 812 0000 0001",
  skype: "live:demo.site",
  line: "demo_site",
  wechat_url: "https://wechat.example/demo",
  wechat: "demo_site",
  whatsapp: 6281200000001,
  whatsapp_2: "6281200000002",
  whatsapp_3: "Not Available",
  // Most of these URLs lack the scheme.
  fb_url: "facebook.example/demo",
  twitter_url: "twitter.example/demo",
  ig_url: "https://instagram.example/demo",
  google_url: "google.example/demo",
  YoutubeUrl: "youtube.example/demo",
  TelegramName: "demo_site",
  telegram_group_link: "demo_site_group",
  Telegram: "6281200000001",
  Viber: "6281200000001",
  Zalo: "6281200000001",
  // These lists contain typical mistakes: varying spelling, `whatsapp_3` without a number, and an unknown "fax".
  DisplayedColumns:
    "LiveChatUrl, whatsapp,WHATSAPP_2 ,whatsapp_3,Telegram,TelegramName,telegram_group_link,line,wechat,wechat_url,email,phone,fax,skype,Viber, Zalo,fb_url,ig_url,twitter_url,YoutubeUrl,google_url",
  DisplayedColumns2: "LiveChatUrl, Whatsapp,Telegram,line,e-mail,phone,whatsapp_3",
};

/**
 * `overrides` comes last, so it can replace any default, as banner 1 does with
 * `promo_redirect_banner_rowId`. `sequence` is `unknown` because banner 4 passes a number and the
 * others pass strings.
 */
const createBanner = (
  id: number,
  sequence: unknown,
  image: string,
  title: string,
  bannerUrl: string,
  overrides = {},
) => ({
  id,
  bannerTitle: title,
  bannerUrl,
  bannerImage: image,
  mobilebannerImage: image,
  bannerStatus: 1,
  sequence,
  banner_location: "home",
  created_by: "office",
  promo_redirect_banner_rowId: "",
  ...overrides,
});

/** One banner for each type of link, unsorted. */
const banners = [
  createBanner(6, "6", "jackpot-tower-1000x400.png", "Jackpot tower", ""),
  createBanner(4, 4, "weekend-races-1000x400.png", "Weekend races", "https://races.example/weekend"),
  createBanner(1, "1", "100--welcome-bonus-1000x400.png", "Welcome bonus", "", {
    promo_redirect_banner_rowId: 101,
  }),
  createBanner(
    3,
    "3",
    "free spins for new players-1000x400.png",
    "New players",
    "www.demo.example/register?ref=REF001",
  ),
  createBanner(
    2,
    "2",
    "daily-cashback-10--1000x400.png",
    "Daily cashback",
    "https://demo.example/promotion/",
  ),
  createBanner(5, "5", "news-for-you-1000x400.png", "News for you", "/memo"),
];

/**
 * The order matters: a smaller amount takes the names from the start, so "five" leaves out
 * malaysia.
 */
const languages = ["english", "indonesian", "thailand", "vietnam", "mandarin", "malaysia"];
/**
 * A value that isn't listed gives `undefined`, and `slice(0, undefined)` returns all six
 * languages.
 */
const languageCounts: Record<string, number> = { five: 5, six: 6, none: 0 };

const getLanguageOptions = ({ languages: amount }: Settings) =>
  Object.fromEntries(languages.slice(0, languageCounts[amount]).map((name) => [name, { name, status: 1 }]));

/** Returns either an object with numbers as keys, or an array, in which poker is called "p2p". */
const getCategories = (settings: Settings) =>
  settings.categories === "list"
    ? categorySlugs.map((slug) => (slug === "poker" ? "p2p" : slug))
    : Object.fromEntries(categorySlugs.map((slug, index) => [index + 1, slug]));

/**
 * Some keys exist only under a condition: guests get no `player_object_id`, and `agent_lang_opts`
 * is absent, not empty, if the setting is "none". The details from `getRequiredDetails` come late
 * and would replace earlier keys of the same name. Bank names become file names, for example
 * "Ocean Bank" becomes `bank/ocean-bank.png`; only the first space is replaced, which suffices for
 * names of at most two words.
 */
const createCommonView = (c: Context, { settings }: Site, player: Account | undefined) => ({
  app_skin: settings.template,
  annoucement:
    "Welcome to the Demo Site! Bank transfers are free of charge until Sunday. The tables of the Evening Roulette open at 18:00. Congratulations to all winners of the Saturday tournament at the Golden Hall!",
  Current_URL: "https://demo.example",
  seo: {
    metaTitle: "Demo Site",
    metaKeyword: "games",
    metaDescription: "Games for everybody",
    metaStatus: "1",
    updated_at: "2024-05-01 10:00:00",
  },
  agent_url: "https://demo.example",
  base_file_url: "/site/static",
  agent_title: "Demo Site",
  isNonSeoSite: false,
  country_name: "Indonesia",
  country_code: "ID",
  transaction_type: "wallet",
  isAuth: player !== undefined,
  member_level: "1",
  agent_ob_id: siteObjectId,
  ...(player && { player_object_id: player.id }),
  canURL: "https://demo.example",
  curr_lang: "en",
  acc_length: 10,
  force_reset_pwd: "0",
  user_email: player?.email ?? "",
  multi_site_currency: settings.currency,
  theme_number: settings.theme,
  is_show_idn_menu: true,
  register_pwd_regex: passwordPattern.replaceAll("a-z", "a-zA-Z"),
  is_show_complaint_form: true,
  website_settings: {
    ...webSettings,
    websiteStatus: Number(settings.status),
    currencyCode: settings.currency,
    has_otp_refferal: settings.otpReferral,
    isMobileBottomBar: settings.bottomBar,
    register_form_no_steps: settings.register === "page",
  },
  babysite_sliding_banners: banners,
  babysite_cs_contacts: contacts,
  website_contents: {
    custom_menu: customPage,
    custom_menu_mobile: customPage,
    custom_menu2_title: "Partners",
    custom_menu2_url: new URL("/site/partners", c.req.url).href,
    custom_menu_lang: null,
    custom_menu_mobile_lang: null,
    custom_menu2_logo: "partners.png",
    custom_menu_logo: "tournament.png",
  },
  ...(settings.languages !== "none" && { agent_lang_opts: getLanguageOptions(settings) }),
  is_hide_member_level_page: "0",
  isPwdResetSmsAllowed: true,
  countryList,
  img_assets_path: "/site/static/assets/imgs",
  is_def_show_agent_logo: true,
  is_logincaptcha_needed: false,
  footer_payment_logos: ["Ocean Bank", "Monsoon Bank", "Lotus Bank", "Summit Bank", "Pocket", "Kita Pay"].map(
    (name) => ({
      src: getImageUrl(c, `bank/${name.toLowerCase().replace(" ", "-")}.png`),
      alt: name,
    }),
  ),
  ...getRequiredDetails(player),
  categories: getCategories(settings),
  games_data: createGamesData(),
});

export const addCommonViewEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.get("/getCommonViewData", (c) => {
    const { common } = site.settings;
    // Serialized here instead of by `c.json`, because the text may have to be cut below.
    const body = JSON.stringify(createCommonView(c, site, c.var.session.player));
    // With "incomplete", the client gets the first half of the text, still with status 200 and the
    // JSON content type. The closing brace is missing then, so the failure shows only when the
    // client parses the body.
    return c.body(common === "incomplete" ? body.slice(0, body.length / 2) : body, 200, {
      "Content-Type": "application/json",
    });
  });
};
