import type { PatternDescription } from "./records/patternDescription";
import { localised, type TextKey, t } from "./texts/texts";

/**
 * Validation error of a field: a translation key, a list of keys and numbers, or a message, which is translated if
 * possible.
 */
export type ValidationError = TextKey | readonly (TextKey | number)[] | { message: string };

export const errorText = (error: ValidationError | undefined): string | undefined => {
  if (!error) return undefined;
  if (typeof error === "object" && "message" in error) return localised(error.message);
  return [error]
    .flat()
    .map((part) => (typeof part === "number" ? part : t(part)))
    .join(" ");
};

const messageOr = (message: string | undefined, defaultMessage: TextKey): ValidationError =>
  message ? { message } : defaultMessage;

export const maxLength = {
  /**
   * New names may only have 12 characters. The field accepts more, so that a longer name gets an error message instead
   * of being truncated.
   */
  userName: 25,
  password: 25,
  currentPassword: 100,
  mobileNumber: 15,
  accountHolder: 255,
  captcha: 4,
  code: 6,
};

export const onlyDigits = (typed: string) => typed.replace(/\D/g, "");
/**
 * Removes everything except digits before truncating, because pasted numbers may contain spaces, brackets and hyphens.
 */
export const cleanMobileNumber = (typed: string) => onlyDigits(typed).slice(0, maxLength.mobileNumber);

/**
 * Removes "+" and the country code, because mobile numbers are sent without them. While the player is still typing the
 * country code, "+" and the code stay until another digit follows.
 */
export const nationalNumber = (typed: string, dialCode = "") => {
  const digits = onlyDigits(typed);
  if (!/^\D*\+/.test(typed)) return cleanMobileNumber(digits);
  if (dialCode.startsWith(digits)) return `+${digits}`;
  return cleanMobileNumber(digits.startsWith(dialCode) ? digits.slice(dialCode.length) : digits);
};
export const removeSpaces = (typed: string) => typed.replace(/\s/g, "");

/** Parses a regular expression of the back office, either plain or with delimiters and flags, as in "/^…$/i". */
export const readPattern = (sent = ""): RegExp | undefined => {
  const written = sent.trim();
  const parts = /^([^\w\s\\^([])(.*)\1([a-z]*)$/is.exec(written);
  // Removes `D` and `U`, which JavaScript doesn't support, and `g` and `y`, which make the result depend on earlier
  // searches.
  const flags = parts?.[3]?.replace(/[gyDU]/g, "");
  try {
    return written ? new RegExp(parts?.[2] ?? written, flags) : undefined;
  } catch {
    return undefined;
  }
};

// User names

export const loginUserNameError = (text: string): TextKey | undefined =>
  text ? undefined : "UserNameValidToast";

/** For the icon next to the field, not for validation, because existing players may have shorter names. */
export const looksLikeUserName = (text: string) => text.length >= 5;

export const newUserNameError = (text: string): TextKey | undefined => {
  if (!text) return "UserNameValidationError";
  if (!/^[a-z\d]{1,12}$/i.test(text)) return "UserNameCondition";
  return text.length < 6 ? "UserNameValidationError1" : undefined;
};

// Contact details

// No "$" at the end, because it would reject "a@b.co.id".
const emailPattern = /^[a-zA-Z0-9.!#$%&'*+-/=?^_`{|}~]+@[a-zA-Z0-9-]+\.[a-zA-Z]+/;

export const emailError = (text: string): TextKey | undefined => {
  if (!text) return "EmailValidationError";
  return emailPattern.test(text) ? undefined : "EmailValidationError1";
};

export const mobileNumberError = (text: string): TextKey | undefined => {
  if (!text) return "PhoneValidationError";
  if (text.length < 5) return "PhoneValidationError3";
  return text.length > 20 ? "PhoneValidationError1" : undefined;
};

// Bank accounts and e-wallets

/**
 * Matches words in any script, separated by single spaces. Words may contain dots, hyphens and apostrophes. At least
 * one word needs two adjacent letters, so "A B" is refused.
 */
const namePattern = /^(?=.*\p{L}\p{M}*\p{L})\p{L}[\p{L}\p{M}.'’-]*(?: \p{L}[\p{L}\p{M}.'’-]*)*$/u;
/**
 * Pattern that sites send for names. Matching a long word followed by a space takes minutes, so `fastSitePattern` is
 * used instead.
 */
const slowSitePattern = "^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$";
const fastSitePattern = /^(?=.*[A-Za-z]{2})[A-Za-z]+(?: [A-Za-z]+)*$/;

/** Two characters are enough in scripts without capital letters, because Chinese names may be that short. */
export const minNameLength = (text: string) => (/\p{Lo}/u.test(text) ? 2 : 3);

export const accountHolderError = (
  text: string,
  pattern?: string,
  description?: PatternDescription,
): ValidationError | undefined => {
  if (!text) return "enterFullName";
  if (text.length < minNameLength(text)) return "enterFullName1";
  const sitePattern = readPattern(pattern);
  const rule = sitePattern?.source === slowSitePattern ? fastSitePattern : (sitePattern ?? namePattern);
  return rule.test(text) ? undefined : messageOr(description?.message, "InvalidFormat");
};

export const bankError = (chosen: string | undefined): TextKey | undefined =>
  chosen ? undefined : "Bank name wajib diisi.";

const bankAccountLengths: Record<string, number> = { MDR: 13, BNI: 10, BRI: 15, BCA: 10, CIMBN: 12, DMN: 10 };

/**
 * Returns the exact length for the banks in the table. For other banks and for e-wallets, the exact length isn't known,
 * so this returns a range. E-wallets have no bank code.
 */
const accountNumberLengths = (bankCode?: string): { min: number; max: number } => {
  const exact = bankCode === undefined ? undefined : bankAccountLengths[bankCode];
  return exact ? { min: exact, max: exact } : { min: 8, max: 20 };
};

export const accountNumberError = (text: string, bankCode?: string): ValidationError | undefined => {
  const { min, max } = accountNumberLengths(bankCode);
  if (!text) return "AccountNumberValidationError2";
  if (text.length < min) return ["AccountNumberMinimum", min, "AccountNumberRequired"];
  if (text.length > max) return ["AccountNumberMaximum", max, "AccountNumberRequired"];
  return undefined;
};

// Codes and consent

export const captchaError = (text: string): TextKey | undefined => {
  if (!text) return "ErrorCaptchaRequired";
  return text.length < maxLength.captcha ? "ErrorCaptchaLength" : undefined;
};

export const termsError = (accepted: boolean): TextKey | undefined =>
  accepted ? undefined : "TermsConditionsError";

export const authenticatorCodeError = (digits: string): ValidationError | undefined =>
  digits.length < maxLength.code ? ["Please enter valid", "verification_code"] : undefined;

export const authenticatorReadyError = (ticked: boolean): TextKey | undefined =>
  ticked ? undefined : "Please checkout above box if you want to proceed.";
