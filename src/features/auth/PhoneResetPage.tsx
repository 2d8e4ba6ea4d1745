import { type FormEvent, useState } from "react";
import { Button } from "~/controls/Button";
import { agreed } from "~/controls/dialogs/agreed";
import { showDialog } from "~/controls/dialogs/dialogs";
import { MobileNumberField } from "~/controls/fields/accountFields";
import { useChange } from "~/controls/useChange";
import { answerTo } from "~/core/api/answerTo";
import { onlyMobileNumber } from "~/core/fieldRules";
import { goToPageKey } from "~/core/goToPageKey";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { NewPasswordFields } from "~/player/NewPasswordFields";
import { useNewPassword } from "~/player/useNewPassword";
import form from "./pageForm.module.css";
import { forgetPermission, setNewPassword, usePermission } from "./recovery";

/** A new password, once a code from a text message was accepted. The back office judges what is sent. */
export function PhoneResetPage() {
  const [mobile, setMobile] = useState(() => usePermission.getState().mobile);
  const pattern = useSiteState((s) => s.common?.registerPasswordPattern);
  const fields = useNewPassword(pattern);
  const [busy, send] = useChange("newPassword");

  const submit = (event: FormEvent) => {
    event.preventDefault();
    send(async () => {
      const { password, repeated } = fields;
      const answer = await answerTo(setNewPassword(mobile, password.value, repeated.value), {
        unknown: "passwordOutcomeUnknown",
      });
      if (!agreed(answer, "Alert")) return;
      forgetPermission();
      const { message = "Your password has been changed." } = answer;
      showDialog({ kind: "success", message }).then(() => goToPageKey("Home"));
    });
  };

  return (
    <form className={form.form} onSubmit={submit} noValidate>
      <h1 className={form.title}>{t("Reset Password")}</h1>
      <MobileNumberField value={mobile} onChange={(typed) => setMobile(onlyMobileNumber(typed))} />
      <NewPasswordFields
        fields={fields}
        label={t("New Password")}
        repeatLabel={t("Confirm New Password *")}
        reveal
      />
      <Button type="submit" className={form.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
