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
import { currentPasswordFault } from "~/player/passwordRules";
import { markPasswordChanged } from "~/player/requiredSteps";
import { useNewPassword } from "~/player/useNewPassword";
import styles from "./ChangePasswordForm.module.css";

export function ChangePasswordForm() {
  const { data: profile } = useProfile();
  const current = useTextField({ rule: currentPasswordFault, isSurelyValid: () => false });
  const fields = useNewPassword(profile?.passwordPattern);
  const { password, repeated } = fields;
  const [busy, submit] = useSubmission(useSiteMutation("newPassword"));
  const element = useRef<HTMLFormElement>(null);

  const change = async () => {
    const answer = await resolveOutcome(
      requestPostJson("chg-pass", {
        currentPwd: current.value,
        newPwd: password.value,
        confirmPwd: repeated.value,
      }),
      {
        accepts: byStatus,
        unexplained: "Unable to Change Password",
        unknown: "passwordOutcomeUnknown",
      },
    );
    if (!acceptedOrWarn(answer)) return;
    markPasswordChanged();
    for (const field of [current, password, repeated]) field.clear();
    // Whoever is elsewhere by now stays there.
    const isHere = element.current !== null;
    const told = showDialog({ kind: "success", message: "Your password has been changed." });
    if (isHere) void told.then(() => goToPageKey("Home"));
  };

  const onSubmit = (event: FormEvent) => {
    event.preventDefault();
    submit([current, password, repeated], change);
  };

  return (
    <form ref={element} className={styles.form} onSubmit={onSubmit} noValidate>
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
