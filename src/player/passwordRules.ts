import { readPattern, type ValidationError } from "~/core/fieldRules";
import type { PatternDescription } from "~/core/records/patternDescription";
import { siteConfig } from "~/core/siteState";
import type { TextKey } from "~/core/texts/texts";

export const loginPasswordError = (text: string): TextKey | undefined =>
  text ? undefined : "PasswordValidationError";

/** Error that is shown while the player is typing. It doesn't prevent the login. */
export const typedLoginPasswordError = (text: string): TextKey | undefined =>
  text.length < 6 ? "ErrorPassword" : undefined;

const strongPattern = /^(?=.*[a-zA-Z])(?=.*\d)(?=.*[!@#$%^&*()_+])[A-Za-z\d!@#$%^&*()_+]{8,20}$/;
const basicPattern = /^[A-Za-z\d!@#$%^&*()_+]{8,20}$/;

/** Requires a letter, a digit and a special character, even if the site's own rule is less strict. */
export const isStrongPassword = (text: string) => strongPattern.test(text);

/**
 * `pattern` is the site's raw pattern, such as "/^[a-z]{3}$/". Without a valid pattern, the client's own rule applies.
 */
const getPasswordPattern = (pattern?: string) =>
  readPattern(pattern) ?? (siteConfig()?.passwordSymbols ? strongPattern : basicPattern);

/**
 * `description` explains the site's pattern. If the site has a pattern without a description, there is no message to
 * show for an invalid password. The site then checks the password when the form is sent.
 */
export const newPasswordError = (
  text: string,
  pattern?: string,
  description?: PatternDescription,
): ValidationError | undefined => {
  if (!text) return "ErrorPasswordRequired";
  const isValid = isValidPassword(text, pattern);
  if (readPattern(pattern))
    return isValid || !description?.message ? undefined : { message: description.message };
  if (text.length < 8) return "ErrorPassword";
  return isValid ? undefined : "InvalidFormat";
};

export const isValidPassword = (text: string, pattern?: string) => getPasswordPattern(pattern).test(text);

/** Example passwords for different rules, the simplest first, with the matching `passwordrules` for iPhones. */
const passwordExamples = [
  ["wendomix73", "required: lower; required: digit"],
  ["wendoMix73", "required: lower; required: upper; required: digit"],
  ["wendomix4@", "required: lower; required: digit; required: [!@#$%^&*()_+]"],
  ["wendoMix4@", "required: lower; required: upper; required: digit; required: [!@#$%^&*()_+]"],
] as const;
const findPasswordExample = (pattern?: string) =>
  passwordExamples.find(([example]) => isValidPassword(example, pattern));

export const newPasswordExample = (pattern?: string, description?: PatternDescription) =>
  description?.example ?? findPasswordExample(pattern)?.[0];

/**
 * Returns the site's description of its pattern, or else a hint. The hint mentions special characters only if the site
 * requires them.
 */
export const newPasswordHint = (pattern?: string, description?: PatternDescription): ValidationError => {
  if (readPattern(pattern) && description?.message) return { message: description.message };
  return findPasswordExample(pattern)?.[0].includes("@") ? "passwordCondition" : "passwordCondition1";
};

/**
 * Rules for passwords that iPhones suggest. Without rules, these passwords contain hyphens, which most sites refuse.
 */
export const suggestedPasswordRules = (pattern?: string): string | undefined => {
  const found = findPasswordExample(pattern);
  if (!found) return undefined;
  const [example, characterRules] = found;
  const isAccepted = (length: number) => isValidPassword(example.repeat(2).slice(0, length), pattern);
  return `minlength: 8; maxlength: ${[20, 16, 12].find(isAccepted) ?? example.length}; ${characterRules}`;
};

export const repeatedPasswordError = (repeated: string, password: string): TextKey | undefined => {
  if (!repeated) return "ConfirmPassValidationError";
  return repeated === password ? undefined : "ConfirmPassValidationError1";
};

export const currentPasswordError = (text: string): TextKey | undefined => {
  if (!text) return "ErrorPasswordRequired";
  return text.length < 5 ? "passwordCondition2" : undefined;
};
