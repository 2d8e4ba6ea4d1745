/*
 * Bundles the state of a form for choosing a new password: two text fields, a hint, and rules for
 * suggested passwords. The first field, the hint and the suggestion all depend on the same site
 * pattern.
 */
import { useTextField } from "~/controls/fields/useField";
import type { PatternDescription } from "~/core/records/patternDescription";
import {
  isValidPassword,
  newPasswordError,
  newPasswordHint,
  repeatedPasswordError,
  suggestedPasswordRules,
} from "./passwordRules";

export const useNewPassword = (pattern?: string, description?: PatternDescription) => {
  const password = useTextField({
    rule: (text) => newPasswordError(text, pattern, description),
    isSurelyValid: (text) => isValidPassword(text, pattern),
  });
  // Reads the first field's value, so `password` has to be created first.
  const repeated = useTextField({ rule: (text) => repeatedPasswordError(text, password.value) });
  const hint = newPasswordHint(pattern, description);
  return { password, repeated, hint, suggestion: suggestedPasswordRules(pattern) };
};

export type NewPassword = ReturnType<typeof useNewPassword>;
