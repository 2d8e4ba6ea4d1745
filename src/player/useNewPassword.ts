import { useTextField } from "~/controls/fields/useField";
import type { FieldRequirement } from "~/core/records/fieldRequirement";
import {
  isValidPassword,
  newPasswordFault,
  newPasswordHint,
  passwordSuggestion,
  repeatedPasswordFault,
} from "./passwordRules";

export const useNewPassword = (pattern?: string, requirement?: FieldRequirement) => {
  const password = useTextField({
    rule: (text) => newPasswordFault(text, pattern, requirement),
    isSurelyValid: (text) => isValidPassword(text, pattern),
  });
  const repeated = useTextField({ rule: (text) => repeatedPasswordFault(text, password.value) });
  const hint = newPasswordHint(pattern, requirement);
  return { password, repeated, hint, suggestion: passwordSuggestion(pattern) };
};

export type NewPassword = ReturnType<typeof useNewPassword>;
