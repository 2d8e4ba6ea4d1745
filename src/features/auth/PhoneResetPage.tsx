import { type FormEvent, useState } from "react";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs";
import { PasswordField } from "~/controls/PasswordField";
import { TextField } from "~/controls/TextField";
import { useSending } from "~/controls/useSending";
import { answerTo } from "~/core/api/answerTo";
import {
  faultText,
  longest,
  newPasswordFault,
  newPasswordHint,
  onlyDigits,
  repeatedPasswordFault,
} from "~/core/fieldRules";
import { goToPageKey } from "~/core/goToPageKey";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import styles from "./PhoneResetPage.module.css";
import form from "./panelForm.module.css";
import { forgetPermission, setNewPassword, usePermission } from "./recovery";

/** A new password, once a code from a text message was accepted. The back office judges what is sent. */
export function PhoneResetPage() {
  const [mobile, setMobile] = useState(() => usePermission.getState().mobile);
  const [password, setPassword] = useState<string>();
  const [repeated, setRepeated] = useState<string>();
  const pattern = useSiteState((s) => s.common?.registerPasswordPattern);
  const [busy, send] = useSending();

  const submit = (event: FormEvent) => {
    event.preventDefault();
    send(async () => {
      const answer = await answerTo(setNewPassword(mobile, password ?? "", repeated ?? ""));
      if (!answer) return;
      const { accepted, message = "Your password has been changed." } = answer;
      if (!accepted) return void showDialog({ kind: "message", title: "Alert", message });
      forgetPermission();
      // The page stays in the way back.
      setPassword(undefined);
      setRepeated(undefined);
      showDialog({ kind: "success", message }).then(() => goToPageKey("Home"));
    });
  };

  return (
    <form className={`${form.form} ${styles.page}`} onSubmit={submit} noValidate>
      <h1 className={form.title}>{t("Reset Password")}</h1>
      <TextField
        label={t("Cellphone")}
        name="mobile"
        keyboard="tel"
        autoComplete="tel-national"
        enterKeyHint="next"
        maxLength={longest.mobileNumber}
        value={mobile}
        onChange={(typed) => setMobile(onlyDigits(typed))}
      />
      <div>
        <PasswordField
          label={t("New Password")}
          name="new-password"
          autoComplete="new-password"
          enterKeyHint="next"
          maxLength={longest.password}
          value={password ?? ""}
          onChange={setPassword}
          error={password !== undefined && faultText(newPasswordFault(password, pattern))}
        />
        <p className={styles.hint}>{t(newPasswordHint())}</p>
      </div>
      <PasswordField
        label={t("Confirm New Password *")}
        name="confirm-password"
        autoComplete="new-password"
        enterKeyHint="done"
        maxLength={longest.password}
        value={repeated ?? ""}
        onChange={setRepeated}
        error={repeated !== undefined && faultText(repeatedPasswordFault(repeated, password ?? ""))}
      />
      <Button type="submit" className={form.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
