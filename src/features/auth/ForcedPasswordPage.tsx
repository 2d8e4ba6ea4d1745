import type { FormEvent } from "react";
import { Button } from "~/controls/Button";
import { requestPostJson } from "~/core/api/client";
import { useProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import { passwordGiven } from "~/player/demands";
import { NewPasswordFields } from "~/player/NewPasswordFields";
import { PasswordOwner } from "~/player/PasswordOwner";
import { useNewPassword } from "~/player/useNewPassword";
import { DemandIntro } from "./DemandIntro";
import form from "./pageForm.module.css";
import { useDemand } from "./useDemand";

export function ForcedPasswordPage() {
  const { data: profile } = useProfile();
  const fields = useNewPassword(profile?.passwordPattern);
  const [busy, give] = useDemand();

  const submit = (event: FormEvent) => {
    event.preventDefault();
    const { password, repeated } = fields;
    give(
      () =>
        requestPostJson("forceReset", { password: password.value, password_confirmation: repeated.value }),
      passwordGiven,
      { done: "Your password has been changed.", unknown: "passwordOutcomeUnknown" },
    );
  };

  return (
    <form className={form.form} onSubmit={submit} noValidate>
      <DemandIntro
        title="resetPasswordTitle"
        reason="resetPasswordDesc"
        hints={["resetPasswordHint1", "resetPasswordHint2", "resetPasswordHint3"]}
      />
      <PasswordOwner />
      <NewPasswordFields fields={fields} label={t("NewPassword")} reveal />
      <Button type="submit" className={form.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
