import type { ReactNode } from "react";
import { PasswordField } from "~/controls/fields/PasswordField";
import { faultText, maxLength } from "~/core/fieldRules";
import { t } from "~/core/texts/texts";
import type { NewPassword } from "./useNewPassword";

type Props = {
  /** From `useNewPassword`. */
  fields: NewPassword;
  label: ReactNode;
  repeatLabel?: ReactNode;
  /** What the password has to be like; without it, the usual words. */
  note?: ReactNode;
  reveal?: boolean;
  /** Another field follows. */
  followed?: boolean;
};

export function NewPasswordFields({
  fields: { password, repeated, hint, suggestion },
  label,
  repeatLabel = t("RepeatPasswordMandatory"),
  note = faultText(hint),
  reveal = false,
  followed = false,
}: Props) {
  const both = {
    autoComplete: "new-password",
    // React's types don't know it.
    passwordrules: suggestion,
    maxLength: maxLength.password,
    reveal,
  };
  return (
    <>
      <PasswordField
        {...both}
        {...password.props}
        label={label}
        name="new-password"
        enterKeyHint="next"
        note={note}
      />
      <PasswordField
        {...both}
        {...repeated.props}
        label={repeatLabel}
        name="repeated-password"
        enterKeyHint={followed ? "next" : "done"}
      />
    </>
  );
}
