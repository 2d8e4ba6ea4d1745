/*
 * Makes the player choose a new password before going on. The fields take their pattern from the
 * profile, and `useRequiredStep` runs the request, the follow-up and the messages.
 */
import type { FormEvent } from "react";
import { Button } from "~/controls/Button";
import { requestPostJson } from "~/core/api/client";
import { useProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import { HiddenUserNameField } from "~/player/HiddenUserNameField";
import { NewPasswordFields } from "~/player/NewPasswordFields";
import { markPasswordChanged } from "~/player/requiredSteps";
import { useNewPassword } from "~/player/useNewPassword";
import { FormIntro } from "./FormIntro";
import form from "./pageForm.module.css";
import { useRequiredStep } from "./useRequiredStep";

export function ForcedPasswordPage() {
  const { data: profile } = useProfile();
  // While the profile hasn't loaded, the pattern is `undefined`. A later render passes the real
  // one.
  const fields = useNewPassword(profile?.passwordPattern);
  const [busy, sendStep] = useRequiredStep();

  const submit = (event: FormEvent) => {
    event.preventDefault();
    const { password, repeated } = fields;
    // `markPasswordChanged` is handed over uncalled, as the follow-up of the request. The two
    // texts cover a completed change and an outcome that couldn't be determined, where the player
    // can't be told that the old password still applies.
    sendStep(
      () =>
        requestPostJson("forceReset", { password: password.value, password_confirmation: repeated.value }),
      markPasswordChanged,
      { done: "Your password has been changed.", unknown: "passwordOutcomeUnknown" },
    );
  };

  return (
    <form className={form.form} onSubmit={submit} noValidate>
      <FormIntro
        title="resetPasswordTitle"
        reason="resetPasswordDesc"
        hints={["resetPasswordHint1", "resetPasswordHint2", "resetPasswordHint3"]}
      />
      <HiddenUserNameField />
      <NewPasswordFields fields={fields} label={t("NewPassword")} reveal />
      <Button type="submit" className={form.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
