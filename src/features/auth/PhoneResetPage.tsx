/*
 * Lets a player whose code was accepted set a new password. The number and country come from the
 * reset permission that the code form stored, and the pattern from the site state. Submitting
 * sends the number with both passwords, and an accepted answer ends the permission, shows a dialog
 * and leads to the home page.
 */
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
import { forgetPermission, setNewPassword, useResetPermission } from "./recovery";

/** A new password, once a code from a text message was accepted. The back office judges what is sent. */
export function PhoneResetPage() {
  const country = useResetPermission((s) => s.country);
  // Copied once when the page mounts, because the player may edit the number. Later changes to the
  // stored permission don't alter the field.
  const [mobile, setMobile] = useState(() => useResetPermission.getState().mobile);
  // Guests have no profile to read a pattern from, so the one for registration applies. It's
  // `undefined` until the common site state has loaded.
  const pattern = useSiteState((s) => s.common?.registerPasswordPattern);
  const fields = useNewPassword(pattern);
  const [busy, send] = useSiteMutation("newPassword");
  const element = useRef<HTMLFormElement>(null);

  const submit = (event: FormEvent) => {
    event.preventDefault();
    send(async () => {
      const { password, repeated } = fields;
      const answer = await resolveOutcome(setNewPassword(mobile, password.value, repeated.value), {
        unknown: "passwordOutcomeUnknown",
      });
      // After a refusal the permission is kept, so the player can correct the fields and send the
      // form again.
      if (!acceptedOrWarn(answer, "Alert")) return;
      forgetPermission();
      // The default applies if the answer has no message. An empty string would be kept.
      const { message = "Your password has been changed." } = answer;
      // Whoever is elsewhere by now stays there.
      const isHere = element.current !== null;
      // `isHere` is read before this line, because it must reflect the moment when the answer
      // arrived, not when the dialog closes.
      const told = showDialog({ kind: "success", message });
      // The home page waits until the dialog is closed, so the player can read the message first.
      if (isHere) void told.then(() => goToPageKey("Home"));
    });
  };

  return (
    <form ref={element} className={form.form} onSubmit={submit} noValidate>
      <h1 className={form.title}>{t("Reset Password")}</h1>
      <MobileNumberField
        // Apart from the form: browsers would save the number with the password, as the user name.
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
