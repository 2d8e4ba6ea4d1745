import { useTextField } from "~/controls/fields/useField";
import { newPasswordFault, repeatedPasswordFault } from "~/core/fieldRules";
import type { FieldRequirement } from "~/core/records/fieldRequirement";

/** A new password and its repetition, by the site's own pattern if it has one. */
export const useNewPassword = (pattern?: string, requirement?: FieldRequirement) => {
  const password = useTextField({ rule: (text) => newPasswordFault(text, pattern, requirement) });
  const repeated = useTextField({ rule: (text) => repeatedPasswordFault(text, password.value) });
  return { password, repeated };
};

export type NewPassword = ReturnType<typeof useNewPassword>;
