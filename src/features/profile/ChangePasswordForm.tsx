import { type FormEvent, useRef } from "react";
import { Button } from "~/controls/Button";
import { agreed } from "~/controls/dialogs/agreed";
import { showDialog } from "~/controls/dialogs/dialogs";
import { PasswordField } from "~/controls/fields/PasswordField";
import { useTextField } from "~/controls/fields/useField";
import { useSubmission } from "~/controls/fields/useSubmission";
import { useChange } from "~/controls/useChange";
import { answerTo, byStatus } from "~/core/api/answerTo";
import { requestPostJson } from "~/core/api/client";
import { longest } from "~/core/fieldRules";
import { goToPageKey } from "~/core/goToPageKey";
import { useProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import { passwordGiven } from "~/player/demands";
import { NewPasswordFields } from "~/player/NewPasswordFields";
import { PasswordOwner } from "~/player/PasswordOwner";
import { currentPasswordFault } from "~/player/passwordRules";
import { useNewPassword } from "~/player/useNewPassword";
import styles from "./ChangePasswordForm.module.css";

export function ChangePasswordForm() {
  const { data: profile } = useProfile();
  const current = useTextField({ rule: currentPasswordFault, sure: () => false });
  const fields = useNewPassword(profile?.passwordPattern);
  const { password, repeated } = fields;
  const [busy, submit] = useSubmission(useChange("newPassword"));
  const element = useRef<HTMLFormElement>(null);

  const change = async () => {
    const answer = await answerTo(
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
    if (!agreed(answer)) return;
    passwordGiven();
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
