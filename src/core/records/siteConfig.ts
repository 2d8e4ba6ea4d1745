import { flag, integer, object, type Raw, text } from "./read";

/**
 * Removes surrounding spaces and invisible characters. The site's record may contain such characters, because it is
 * written by hand. HTTP headers must not contain them.
 */
const cleanText = (value: unknown) => text(text(value)?.replace(/\p{C}/gu, "").trim());

/** The site's record in the configuration database. */
export type SiteConfig = {
  baseUrl: string;
  /** Origin of `baseUrl`. Relative URLs of the site are resolved against it. */
  server: string;
  siteCode?: string;
  apiKey?: string;
  /** Always in lower case. */
  siteTemplateName?: string;
  theme?: string;
  version?: string;
  apkUrl?: string;
  cssBaseUrl?: string;
  globalConfigPath?: string;
  errorReportingEnabled: boolean;
  paymentGatewayShown: boolean;
  /** New passwords need a special character, unless the back office sends its own pattern for passwords. */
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

/** Returns `undefined` without `baseUrl`, because the client needs a back office. */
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
