/*
 * Renders the two inputs for choosing a new password, with the state and handlers that the caller
 * got from `useNewPassword`. Both share the attributes for password managers and the maximum
 * length, but only the first shows the note.
 */
import type { ReactNode } from "react";
import { PasswordField } from "~/controls/fields/PasswordField";
import { errorText, maxLength } from "~/core/fieldRules";
import { t } from "~/core/texts/texts";
import type { NewPassword } from "./useNewPassword";

type Props = {
  fields: NewPassword;
  label: ReactNode;
  repeatLabel?: ReactNode;
  /** Password requirements. By default, the hint from `useNewPassword`. */
  note?: ReactNode;
  reveal?: boolean;
  /**
   * Whether the form goes on after these fields. It decides if the keyboard's enter key says
   * "next" or "done" in the second one.
   */
  hasNextField?: boolean;
};

export function NewPasswordFields({
  fields: { password, repeated, hint, suggestion },
  label,
  repeatLabel = t("RepeatPasswordMandatory"),
  note = errorText(hint),
  reveal = false,
  hasNextField = false,
}: Props) {
  // Spread before each field's own props, which therefore win if both set the same attribute.
  const sharedProps = {
    autoComplete: "new-password",
    // React's types don't contain this attribute.
    passwordrules: suggestion,
    maxLength: maxLength.password,
    reveal,
  };
  return (
    <>
      <PasswordField
        {...sharedProps}
        {...password.props}
        label={label}
        name="new-password"
        enterKeyHint="next"
        note={note}
      />
      <PasswordField
        {...sharedProps}
        {...repeated.props}
        label={repeatLabel}
        name="repeated-password"
        enterKeyHint={hasNextField ? "next" : "done"}
      />
    </>
  );
}
