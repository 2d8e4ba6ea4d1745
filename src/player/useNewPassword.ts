import { useTextField } from "~/controls/fields/useField";
import type { FieldRequirement } from "~/core/records/fieldRequirement";
import {
  isGoodPassword,
  newPasswordFault,
  newPasswordHint,
  passwordSuggestion,
  repeatedPasswordFault,
} from "./passwordRules";

/** A new password and its repetition, by the site's own pattern if it has one. */
export const useNewPassword = (pattern?: string, requirement?: FieldRequirement) => {
  const password = useTextField({
    rule: (text) => newPasswordFault(text, pattern, requirement),
    isSurelyValid: (text) => isGoodPassword(text, pattern),
  });
  const repeated = useTextField({ rule: (text) => repeatedPasswordFault(text, password.value) });
  const hint = newPasswordHint(pattern, requirement);
  return { password, repeated, hint, suggestion: passwordSuggestion(pattern) };
};

export type NewPassword = ReturnType<typeof useNewPassword>;
