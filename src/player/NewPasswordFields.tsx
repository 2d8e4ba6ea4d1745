import type { ReactNode } from "react";
import { PasswordField } from "~/controls/fields/PasswordField";
import { longest, newPasswordHint } from "~/core/fieldRules";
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
  fields: { password, repeated },
  label,
  repeatLabel = t("RepeatPasswordMandatory"),
  note = t(newPasswordHint()),
  reveal = false,
  followed = false,
}: Props) {
  const both = { autoComplete: "new-password", maxLength: longest.password, reveal };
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
