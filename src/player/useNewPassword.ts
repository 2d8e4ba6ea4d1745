import { useTextField } from "~/controls/fields/useField";
import {
  isGoodPassword,
  newPasswordFault,
  newPasswordHint,
  passwordRules,
  repeatedPasswordFault,
} from "~/core/fieldRules";
import type { FieldRequirement } from "~/core/records/fieldRequirement";

/** A new password and its repetition, by the site's own pattern if it has one. */
export const useNewPassword = (pattern?: string, requirement?: FieldRequirement) => {
  const password = useTextField({
    rule: (text) => newPasswordFault(text, pattern, requirement),
    sure: (text) => isGoodPassword(text, pattern),
  });
  const repeated = useTextField({ rule: (text) => repeatedPasswordFault(text, password.value) });
  const hint = newPasswordHint(pattern, requirement);
  return { password, repeated, hint, suggestion: passwordRules(pattern) };
};

export type NewPassword = ReturnType<typeof useNewPassword>;
