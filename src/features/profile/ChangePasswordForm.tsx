/*
 * Changes the password of a logged-in player. Submitting hands the three fields and the request to
 * `useSubmission`; the server's answer is then resolved to an outcome. Only an accepted change
 * clears the fields, shows the success dialog and leads to the home page.
 */
import { type FormEvent, useRef } from "react";
import { Button } from "~/controls/Button";
import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { showDialog } from "~/controls/dialogs/dialogs";
import { PasswordField } from "~/controls/fields/PasswordField";
import { useTextField } from "~/controls/fields/useField";
import { useSubmission } from "~/controls/fields/useSubmission";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { requestPostJson } from "~/core/api/client";
import { byStatus, resolveOutcome } from "~/core/api/outcome";
import { maxLength } from "~/core/fieldRules";
import { goToPageKey } from "~/core/goToPageKey";
import { useProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import { HiddenUserNameField } from "~/player/HiddenUserNameField";
import { NewPasswordFields } from "~/player/NewPasswordFields";
import { currentPasswordError } from "~/player/passwordRules";
import { markPasswordChanged } from "~/player/requiredSteps";
import { useNewPassword } from "~/player/useNewPassword";
import styles from "./ChangePasswordForm.module.css";

export function ChangePasswordForm() {
  const { data: profile } = useProfile();
  // Only the server can tell whether the current password is right, so this field is never
  // reported as surely valid.
  const current = useTextField({ rule: currentPasswordError, isSurelyValid: () => false });
  // The pattern comes from the profile and is undefined until the profile has loaded.
  const fields = useNewPassword(profile?.passwordPattern);
  const { password, repeated } = fields;
  const [busy, submit] = useSubmission(useSiteMutation("newPassword"));
  const formRef = useRef<HTMLFormElement>(null);

  // The result can be accepted, refused or unknown, for example if the connection breaks after
  // sending. The unknown case has its own message, because the password may have been changed
  // after all.
  const changePassword = async () => {
    const result = await resolveOutcome(
      requestPostJson("chg-pass", {
        currentPwd: current.value,
        newPwd: password.value,
        confirmPwd: repeated.value,
      }),
      {
        accepts: byStatus,
        refusedMessage: "Unable to Change Password",
        unknownMessage: "passwordOutcomeUnknown",
      },
    );
    // Stops here unless the change was accepted. The fields keep their contents, so the player can
    // correct them and submit again.
    if (!acceptedOrWarn(result)) return;
    markPasswordChanged();
    // Clears the old password too, since it is no longer valid.
    for (const field of [current, password, repeated]) field.clear();
    // Opens the home page after the success dialog, unless the player closed this form during the request.
    const isStillOpen = formRef.current !== null;
    // The dialog appears even if the form is gone, because the player still has to learn that the
    // password has changed.
    const dialogClosed = showDialog({ kind: "success", message: "Your password has been changed." });
    // Waits until the dialog is closed; navigating at once would change the page behind it.
    if (isStillOpen) void dialogClosed.then(() => goToPageKey("Home"));
  };

  const onSubmit = (event: FormEvent) => {
    // Without this, the browser would submit the form itself and load a new document.
    event.preventDefault();
    submit([current, password, repeated], changePassword);
  };

  return (
    <form ref={formRef} className={styles.form} onSubmit={onSubmit} noValidate>
      <HiddenUserNameField />
      <PasswordField
        {...current.props}
        label={t("CurrentPassword")}
        name="current-password"
        enterKeyHint="next"
        reveal={false}
        maxLength={maxLength.currentPassword}
      />
      <NewPasswordFields fields={fields} label={t("NewPassword_star")} />
      <Button type="submit" className={styles.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
