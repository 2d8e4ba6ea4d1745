import { type Fault, readPattern } from "~/core/fieldRules";
import type { FieldRequirement } from "~/core/records/fieldRequirement";
import { siteConfig } from "~/core/siteState";
import type { TextKey } from "~/core/texts/texts";

// Logging in

export const loginPasswordFault = (text: string): TextKey | undefined =>
  text ? undefined : "PasswordValidationError";

/** While typing, from the first change on. */
export const typedLoginPasswordFault = (text: string): TextKey | undefined =>
  text.length < 6 ? "ErrorPassword" : undefined;

// A new password

const strong = /^(?=.*[a-zA-Z])(?=.*\d)(?=.*[!@#$%^&*()_+])[A-Za-z\d!@#$%^&*()_+]{8,20}$/;
const plain = /^[A-Za-z\d!@#$%^&*()_+]{8,20}$/;

/** With letter, digit and sign, whatever the site asks of its own passwords. */
export const isStrongPassword = (text: string) => strong.test(text);

/** `pattern` is the site's, as it came. Without one a rule of ours holds. */
const passwordRule = (pattern?: string) =>
  readPattern(pattern) ?? (siteConfig()?.passwordSymbols ? strong : plain);

/**
 * `requirement` is what the site says of its pattern. If it says nothing, nothing is held against a password here: the
 * site judges it once it is sent.
 */
export const newPasswordFault = (
  text: string,
  pattern?: string,
  requirement?: FieldRequirement,
): Fault | undefined => {
  if (!text) return "ErrorPasswordRequired";
  const good = isGoodPassword(text, pattern);
  if (readPattern(pattern)) return good || !requirement?.message ? undefined : { said: requirement.message };
  if (text.length < 8) return "ErrorPassword";
  return good ? undefined : "InvalidFormat";
};

export const isGoodPassword = (text: string, pattern?: string) => passwordRule(pattern).test(text);

/** What a site may take, the simplest first, and how iPhones are told to suggest the like. */
const passwordExamples = [
  ["wendomix73", "required: lower; required: digit"],
  ["wendoMix73", "required: lower; required: upper; required: digit"],
  ["wendomix4@", "required: lower; required: digit; required: [!@#$%^&*()_+]"],
  ["wendoMix4@", "required: lower; required: upper; required: digit; required: [!@#$%^&*()_+]"],
] as const;
const passwordExample = (pattern?: string) =>
  passwordExamples.find(([example]) => isGoodPassword(example, pattern));

export const newPasswordExample = (pattern?: string, requirement?: FieldRequirement) =>
  requirement?.example ?? passwordExample(pattern)?.[0];

/** The site's own words, else ours: they ask for a sign only where it takes no password without one. */
export const newPasswordHint = (pattern?: string, requirement?: FieldRequirement): Fault => {
  if (readPattern(pattern) && requirement?.message) return { said: requirement.message };
  return passwordExample(pattern)?.[0].includes("@") ? "passwordCondition" : "passwordCondition1";
};

/** What iPhones are to suggest: by themselves they put hyphens into a password, which hardly a site takes. */
export const passwordSuggestion = (pattern?: string): string | undefined => {
  const found = passwordExample(pattern);
  if (!found) return undefined;
  const [example, kinds] = found;
  const isTaken = (length: number) => isGoodPassword(example.repeat(2).slice(0, length), pattern);
  return `minlength: 8; maxlength: ${[20, 16, 12].find(isTaken) ?? example.length}; ${kinds}`;
};

export const repeatedPasswordFault = (repeated: string, password: string): TextKey | undefined => {
  if (!repeated) return "ConfirmPassValidationError";
  return repeated === password ? undefined : "ConfirmPassValidationError1";
};

export const currentPasswordFault = (text: string): TextKey | undefined => {
  if (!text) return "ErrorPasswordRequired";
  return text.length < 5 ? "passwordCondition2" : undefined;
};
