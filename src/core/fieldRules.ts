import type { FieldRequirement } from "./records/fieldRequirement";
import { localised, type TextKey, t } from "./texts/texts";

/** What is wrong with a field: a text, several with a number between them, or what the site says itself. */
export type Fault = TextKey | readonly (TextKey | number)[] | { said: string };

export const faultText = (fault: Fault | undefined): string | undefined => {
  if (!fault) return undefined;
  if (typeof fault === "object" && "said" in fault) return localised(fault.said);
  return [fault]
    .flat()
    .map((part) => (typeof part === "number" ? part : t(part)))
    .join(" ");
};

const said = (words: string | undefined, otherwise: TextKey): Fault => (words ? { said: words } : otherwise);

/** The longest text that a field takes. */
export const maxLength = {
  /** More than a new name may have: a name that is too long gets a message, and isn't cut off. */
  userName: 25,
  password: 25,
  currentPassword: 100,
  mobileNumber: 15,
  accountHolder: 255,
  captcha: 4,
  code: 6,
};

export const onlyDigits = (typed: string) => typed.replace(/\D/g, "");
/** Signs are taken out before it is cut: a pasted number may come with blanks, brackets and hyphens. */
export const onlyMobileNumber = (typed: string) => onlyDigits(typed).slice(0, maxLength.mobileNumber);

/**
 * The number as it is written in its own country: after "+" the country's code is left out, for sites put it before
 * the number themselves. The "+" stays while that code may still be on its way.
 */
export const nationalNumber = (typed: string, dialCode = "") => {
  const digits = onlyDigits(typed);
  if (!/^\D*\+/.test(typed)) return onlyMobileNumber(digits);
  if (dialCode.startsWith(digits)) return `+${digits}`;
  return onlyMobileNumber(digits.startsWith(dialCode) ? digits.slice(dialCode.length) : digits);
};
export const withoutBlanks = (typed: string) => typed.replace(/\s/g, "");

/** A pattern of the site: bare, or between two equal marks with letters behind, as in "/^…$/i". */
export const readPattern = (sent = ""): RegExp | undefined => {
  const written = sent.trim();
  const parts = /^([^\w\s\\^([])(.*)\1([a-z]*)$/is.exec(written);
  // Flags that JavaScript lacks, and those that matter only when a search is repeated.
  const flags = parts?.[3]?.replace(/[gyDU]/g, "");
  try {
    return written ? new RegExp(parts?.[2] ?? written, flags) : undefined;
  } catch {
    return undefined;
  }
};

// User names

export const loginUserNameFault = (text: string): TextKey | undefined =>
  text ? undefined : "UserNameValidToast";

/** Only for the mark beside the field: shorter names may exist, and may log in. */
export const seemsUserName = (text: string) => text.length >= 5;

export const newUserNameFault = (text: string): TextKey | undefined => {
  if (!text) return "UserNameValidationError";
  if (!/^[a-z\d]{1,12}$/i.test(text)) return "UserNameCondition";
  return text.length < 6 ? "UserNameValidationError1" : undefined;
};

// Ways to reach the player

// Without "$" at its end, which would refuse "a@b.co.id".
const email = /^[a-zA-Z0-9.!#$%&'*+-/=?^_`{|}~]+@[a-zA-Z0-9-]+\.[a-zA-Z]+/;

export const emailFault = (text: string): TextKey | undefined => {
  if (!text) return "EmailValidationError";
  return email.test(text) ? undefined : "EmailValidationError1";
};

export const mobileNumberFault = (text: string): TextKey | undefined => {
  if (!text) return "PhoneValidationError";
  if (text.length < 5) return "PhoneValidationError3";
  return text.length > 20 ? "PhoneValidationError1" : undefined;
};

// The account that money goes to

/** Words of letters in any script, one blank between them; names also have points, hyphens and apostrophes in them. */
const name = /^(?=.*\p{L}\p{M}*\p{L})\p{L}[\p{L}\p{M}.'’-]*(?: \p{L}[\p{L}\p{M}.'’-]*)*$/u;
/** What sites send. It takes minutes over a long word with a blank behind it, so `quickName` does the same for it. */
const slowName = "^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$";
const quickName = /^(?=.*[A-Za-z]{2})[A-Za-z]+(?: [A-Za-z]+)*$/;

/** A Chinese name may have two letters. */
export const shortestName = (text: string) => (/\p{Lo}/u.test(text) ? 2 : 3);

export const accountHolderFault = (
  text: string,
  pattern?: string,
  requirement?: FieldRequirement,
): Fault | undefined => {
  if (!text) return "enterFullName";
  if (text.length < shortestName(text)) return "enterFullName1";
  const sitePattern = readPattern(pattern);
  const rule = sitePattern?.source === slowName ? quickName : (sitePattern ?? name);
  return rule.test(text) ? undefined : said(requirement?.message, "InvalidFormat");
};

export const bankFault = (chosen: string | undefined): TextKey | undefined =>
  chosen ? undefined : "Bank name wajib diisi.";

const bankAccountLengths: Record<string, number> = { MDR: 13, BNI: 10, BRI: 15, BCA: 10, CIMBN: 12, DMN: 10 };

/** No code means an e-wallet. The lengths of banks that aren't in the table only the site knows. */
const accountNumberLengths = (bankCode?: string): { min: number; max: number } => {
  const exact = bankCode === undefined ? undefined : bankAccountLengths[bankCode];
  return exact ? { min: exact, max: exact } : { min: 8, max: 20 };
};

export const accountNumberFault = (text: string, bankCode?: string): Fault | undefined => {
  const { min, max } = accountNumberLengths(bankCode);
  if (!text) return "AccountNumberValidationError2";
  if (text.length < min) return ["AccountNumberMinimum", min, "AccountNumberRequired"];
  if (text.length > max) return ["AccountNumberMaximum", max, "AccountNumberRequired"];
  return undefined;
};

// Codes and consent

export const captchaFault = (text: string): TextKey | undefined => {
  if (!text) return "ErrorCaptchaRequired";
  return text.length < maxLength.captcha ? "ErrorCaptchaLength" : undefined;
};

export const termsFault = (accepted: boolean): TextKey | undefined =>
  accepted ? undefined : "TermsConditionsError";

export const authenticatorCodeFault = (digits: string): Fault | undefined =>
  digits.length < maxLength.code ? ["Please enter valid", "verification_code"] : undefined;

export const authenticatorReadyFault = (ticked: boolean): TextKey | undefined =>
  ticked ? undefined : "Please checkout above box if you want to proceed.";
