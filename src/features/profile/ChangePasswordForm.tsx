import type { FormEvent } from "react";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs";
import { NewPasswordFields } from "~/controls/NewPasswordFields";
import { PasswordField } from "~/controls/PasswordField";
import { PasswordOwner } from "~/controls/PasswordOwner";
import { useTextField } from "~/controls/useField";
import { useNewPassword } from "~/controls/useNewPassword";
import { useSubmission } from "~/controls/useSubmission";
import { answerByStatus } from "~/core/api/answerTo";
import { requestPostJson } from "~/core/api/client";
import { passwordGiven } from "~/core/demands";
import { currentPasswordFault, longest } from "~/core/fieldRules";
import { goToPageKey } from "~/core/goToPageKey";
import { useProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import styles from "./ChangePasswordForm.module.css";

export function ChangePasswordForm() {
  const { data: profile } = useProfile();
  const current = useTextField({ rule: currentPasswordFault });
  const fields = useNewPassword(profile?.passwordPattern);
  const { password, repeated } = fields;
  const [busy, submit] = useSubmission();

  const change = async () => {
    const answer = await answerByStatus(
      requestPostJson("chg-pass", {
        currentPwd: current.value,
        newPwd: password.value,
        confirmPwd: repeated.value,
      }),
      "Unable to Change Password",
      "passwordOutcomeUnknown",
    );
    if (!answer) return;
    const { accepted, message = "" } = answer;
    if (!accepted) return void showDialog({ kind: "warning", message });
    passwordGiven();
    for (const field of [current, password, repeated]) field.clear();
    showDialog({ kind: "success", message: "Your password has been changed." }).then(() =>
      goToPageKey("Home"),
    );
  };

  const onSubmit = (event: FormEvent) => {
    event.preventDefault();
    submit([current, password, repeated], change);
  };

  return (
    <form className={styles.form} onSubmit={onSubmit} noValidate>
      <PasswordOwner />
      <PasswordField
        {...current.props}
        label={t("CurrentPassword")}
        name="current-password"
        enterKeyHint="next"
        reveal={false}
        maxLength={longest.currentPassword}
      />
      <NewPasswordFields fields={fields} label={t("NewPassword_star")} />
      <Button type="submit" className={styles.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
