/** Paths of the back office, relative to its base URL. */
type FixedPath =
  // session and site
  | "ajaxCSRFToken"
  | "getCommonViewData"
  | "getHomeView"
  | "pusher/auth"
  // login and security
  | "login"
  | "logout"
  | "register"
  | "submitregister"
  | "regaccform"
  | "checkUserNameAvailability"
  | "checkExistingEmail"
  | "checkExistingMobile"
  | "checkRefCodeAvailability"
  | "captcha-image-form"
  | "checkFormCaptcha"
  | "captcha-image-forgotpw"
  | "checkForgotPwCaptcha"
  | "fpw-verify-otp"
  | "apply-resetpwd"
  | "reset-password"
  | "reset-password/resend-sms-otp"
  | "forceReset"
  | "forceResetUserName"
  | "force-reset-details"
  | "authViaIdp"
  | "security"
  | "enable2FA"
  | "disable2FA"
  | "validate-2fa"
  | "setup-pin"
  | "validate-pin"
  | "chg-pass"
  | "getOTP"
  | "verifyOTP"
  // profile
  | "profile"
  | "member-level"
  | "ajaxUpdateEmailSubscription"
  | "ajaxUpdate2ndPinFlag"
  // games
  | "subGameLaunch"
  | "getGameViewByID"
  | "getPGIDs"
  | "idn_apk"
  | "resetIdnApkPassword"
  | "getPokerJackpotAmt"
  // deposit and banking information
  | "account/deposit"
  | "account/load_deposit_form"
  | "deposits_store"
  | "deposit-promo-details"
  | "promo_details"
  | "bank_details"
  | "gatewaystore"
  | "getTransStatus"
  | "info/faq-banking"
  // withdrawal
  | "account/withdrawal"
  | "withdraw-submit"
  | "checkWalletAmount"
  // balances, transfers, accounts
  | "getBal"
  | "ajaxZUDBal"
  | "ajaxZUDTran"
  | "transCMDWallet"
  | "transfertoZUD"
  | "transferto/idn_p2p"
  | "checkAccNo"
  | "add-user-bank"
  | "register-acc"
  | "registerEwalletAccount"
  | "getRefWalletBal"
  // history and results
  | "getStatement"
  | "player_report"
  | "account/lastDirectTransfer"
  | "getZUDLotteryResults"
  | "togel-result"
  // promotions and referral
  | "promotion"
  | "promo/my-promo"
  | "checkBonusEvent"
  | "applyBonusEvent"
  | "checkBonusHistory"
  | "ajaxmyBonus"
  | "referral"
  | "referral-downline"
  | "getReferalDownline"
  | "activate-referral"
  | "submit_activation_referral"
  // inbox and complaints
  | "memo"
  | "update-memo-status"
  | "update-sys-memo-status"
  | "api/ajaxCheckMsgs"
  | "submit-complainform";

/** A path that contains IDs or parameters. Only the functions below create it, so that all values are encoded. */
type JoinedPath = string & { readonly joined: unique symbol };
export type ApiPath = FixedPath | JoinedPath;

/** URL-encodes a value that may already be encoded. */
export const encodeOnce = (value: string) => {
  let decoded = value;
  try {
    decoded = decodeURIComponent(value);
  } catch {
    // Encodes the value as it is, because its "%" isn't part of an encoded character.
  }
  return encodeURIComponent(decoded);
};

/** Encodes a value for a path or query. Removes "." and "..", because they would change the path. */
const encodePart = (part: string) => encodeOnce(part).replace(/^\.+$/, "");

export const joinPath = (...parts: (string | number)[]) =>
  parts.map((part) => encodePart(String(part))).join("/") as JoinedPath;

/** Adds parameters to a path. `undefined` becomes "null", because the back office expects every parameter. */
export const withQuery = (path: FixedPath, fields: Record<string, string | number | undefined>) =>
  `${path}?${Object.entries(fields)
    .map(([name, value]) => `${name}=${encodePart(String(value ?? null))}`)
    .join("&")}` as JoinedPath;

/** Returns the path relative to the back office's base URL, or `undefined` if `url` is outside of it. */
export const toApiPath = (base: string, url: string): JoinedPath | undefined => {
  try {
    const [baseUrl, parsedUrl] = [new URL(base), new URL(url)];
    const isBelowBase =
      parsedUrl.origin === baseUrl.origin && parsedUrl.pathname.startsWith(baseUrl.pathname);
    return isBelowBase
      ? ((parsedUrl.pathname.slice(baseUrl.pathname.length) + parsedUrl.search) as JoinedPath)
      : undefined;
  } catch {
    return undefined;
  }
};
