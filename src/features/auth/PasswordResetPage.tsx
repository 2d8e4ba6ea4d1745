import { type FormEvent, useRef, useState } from "react";
import { Button } from "~/controls/Button";
import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { showDialog } from "~/controls/dialogs/dialogs";
import { MobileNumberField } from "~/controls/fields/accountFields";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { resolveOutcome } from "~/core/api/outcome";
import { nationalNumber } from "~/core/fieldRules";
import { goToPageKey } from "~/core/goToPageKey";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { NewPasswordFields } from "~/player/NewPasswordFields";
import { useNewPassword } from "~/player/useNewPassword";
import form from "./pageForm.module.css";
import { clearResetPermission, setNewPassword, useResetPermission } from "./recovery";

/**
 * Sets a new password after the code from a text message was accepted. The form can be sent even if fields show errors.
 */
export function PasswordResetPage() {
  const country = useResetPermission((s) => s.country);
  const [mobile, setMobile] = useState(() => useResetPermission.getState().mobile);
  const pattern = useSiteState((s) => s.common?.registerPasswordPattern);
  const fields = useNewPassword(pattern);
  const [busy, send] = useSiteMutation("newPassword");
  const formRef = useRef<HTMLFormElement>(null);

  const submit = (event: FormEvent) => {
    event.preventDefault();
    send(async () => {
      const { password, repeated } = fields;
      const result = await resolveOutcome(setNewPassword(mobile, password.value, repeated.value), {
        unknownMessage: "passwordOutcomeUnknown",
      });
      if (!acceptedOrWarn(result, "Alert")) return;
      clearResetPermission();
      const { message = "Your password has been changed." } = result;
      // Opens the home page after the success dialog, unless the player left this page during the request.
      const isStillOpen = formRef.current !== null;
      const dialogClosed = showDialog({ kind: "success", message });
      if (isStillOpen) void dialogClosed.then(() => goToPageKey("Home"));
    });
  };

  return (
    <form ref={formRef} className={form.form} onSubmit={submit} noValidate>
      <h1 className={form.title}>{t("Reset Password")}</h1>
      <MobileNumberField
        // Detached from the form, because browsers would save the number as the user name of the new password.
        form=""
        value={mobile}
        onChange={(typed) => setMobile(nationalNumber(typed, country))}
      />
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
