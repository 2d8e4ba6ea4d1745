import { useTextField } from "~/controls/fields/useField";
import type { FieldRequirement } from "~/core/records/fieldRequirement";
import {
  isValidPassword,
  newPasswordError,
  newPasswordHint,
  repeatedPasswordError,
  suggestedPasswordRules,
} from "./passwordRules";

export const useNewPassword = (pattern?: string, requirement?: FieldRequirement) => {
  const password = useTextField({
    rule: (text) => newPasswordError(text, pattern, requirement),
    isSurelyValid: (text) => isValidPassword(text, pattern),
  });
  const repeated = useTextField({ rule: (text) => repeatedPasswordError(text, password.value) });
  const hint = newPasswordHint(pattern, requirement);
  return { password, repeated, hint, suggestion: suggestedPasswordRules(pattern) };
};

export type NewPassword = ReturnType<typeof useNewPassword>;
