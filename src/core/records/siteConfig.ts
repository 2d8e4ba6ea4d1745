import { flag, integer, object, type Raw, text } from "./read";

/** People write this record by hand, and leave blanks behind, or signs that nobody sees: no header may hold those. */
const cleanText = (value: unknown) => text(text(value)?.replace(/\p{C}/gu, "").trim());

/** What the configuration database tells of the site that this client serves. */
export type SiteConfig = {
  baseUrl: string;
  /** The one of `baseUrl`: what the site names without a server lies there. */
  server: string;
  siteCode?: string;
  apiKey?: string;
  /** In lower case, however the site writes it. */
  siteTemplateName?: string;
  theme?: string;
  version?: string;
  apkUrl?: string;
  cssBaseUrl?: string;
  globalConfigPath?: string;
  errorReportingEnabled: boolean;
  paymentGatewayShown: boolean;
  /** New passwords need a special character. */
  passwordSymbols: boolean;
  jackpotCentred: boolean;
  bannerHeight?: number;
  merchantLogoVisible: boolean;
  showAgentLogo: boolean;
  sabaSportsBanner: boolean;
  demoBeforeLogin: boolean;
  showProgressJackpot: boolean;
  hideProgressJackpotText: boolean;
  gameLaunchEvent?: Raw;
};

/** `undefined` without an address of the back office: a site can't be opened then. */
export const readSiteConfig = (value: unknown, baseUrl: string | undefined): SiteConfig | undefined => {
  const raw = object(value);
  if (!raw || !baseUrl) return undefined;
  return {
    baseUrl,
    server: new URL("/", baseUrl).href,
    siteCode: cleanText(raw["d-key"]),
    apiKey: cleanText(raw["x-api-key"]),
    siteTemplateName: cleanText(raw.merchant)?.toLowerCase(),
    theme: cleanText(raw.theme),
    version: cleanText(raw.version),
    apkUrl: cleanText(raw.apkUrl),
    cssBaseUrl: cleanText(raw.cssBaseUrl),
    globalConfigPath: cleanText(raw.globalConfigPath),
    errorReportingEnabled: flag(raw.analytics, false),
    paymentGatewayShown: flag(raw.isPaymentGatewayShown, false),
    passwordSymbols: flag(raw["pass-characters"], false),
    jackpotCentred: flag(raw["jackport-alignment"], false),
    bannerHeight: integer(raw["banner-height"]),
    merchantLogoVisible: flag(raw.showMerchantLogo, true),
    showAgentLogo: flag(raw.isAgentLogoShowOnPlatformInfo, false),
    sabaSportsBanner: flag(raw["is-saba-sports-banner"], false),
    demoBeforeLogin: flag(raw.isDemoLaunchBeforeLoginAllowed, false),
    showProgressJackpot: flag(raw.showProgressJackpot, true),
    hideProgressJackpotText: flag(raw.hideProgressJackpotText, false),
    gameLaunchEvent: object(raw.gameLaunchEvent),
  };
};
