/** Paths of the back office, joined to its base address as they stand. */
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

/** A path that names a thing by its id. Made by `joinPath` and `withQuery` only, which encode what they join. */
type JoinedPath = string & { readonly joined: unique symbol };
export type ApiPath = FixedPath | JoinedPath;

/** Encodes once, also what came encoded. */
export const encodeOnce = (value: string) => {
  let plain = value;
  try {
    plain = decodeURIComponent(value);
  } catch {
    // A stray "%" is meant as it stands.
  }
  return encodeURIComponent(plain);
};

/** Dots alone would climb out of the path. */
const encodePart = (part: string) => encodeOnce(part).replace(/^\.+$/, "");

export const joinPath = (...parts: (string | number)[]) =>
  parts.map((part) => encodePart(String(part))).join("/") as JoinedPath;

/** An absent value is sent as "null": the back office expects every name. */
export const withQuery = (path: FixedPath, fields: Record<string, string | number | undefined>) =>
  `${path}?${Object.entries(fields)
    .map(([name, value]) => `${name}=${encodePart(String(value ?? null))}`)
    .join("&")}` as JoinedPath;

/** The path of an address that lies beneath the back office's own; any other address has none. */
export const pathBeneath = (base: string, address: string): JoinedPath | undefined => {
  try {
    const [top, wanted] = [new URL(base), new URL(address)];
    const beneath = wanted.origin === top.origin && wanted.pathname.startsWith(top.pathname);
    return beneath ? ((wanted.pathname.slice(top.pathname.length) + wanted.search) as JoinedPath) : undefined;
  } catch {
    return undefined;
  }
};
