/*
 * Makes the player choose a new user name before going on. `useNewUserName` holds the field, and
 * `useRequiredStep` runs the request, the local follow-up and the messages.
 */
import type { FormEvent } from "react";
import { Button } from "~/controls/Button";
import { UserNameField } from "~/controls/fields/accountFields";
import { requestPostJson } from "~/core/api/client";
import { t } from "~/core/texts/texts";
import { markUserNameChanged } from "~/player/requiredSteps";
import { FormIntro } from "./FormIntro";
import { useNewUserName } from "./newDetails";
import form from "./pageForm.module.css";
import { useRequiredStep } from "./useRequiredStep";

export function ForcedUserNamePage() {
  const userName = useNewUserName();
  const [busy, sendStep] = useRequiredStep();

  const submit = (event: FormEvent) => {
    event.preventDefault();
    // Both callbacks use the `userName` of the render in which the form was sent. The name
    // recorded locally is therefore the one that was requested, even if another render follows in
    // the meantime.
    sendStep(
      () => requestPostJson("forceResetUserName", { user_name: userName.value }),
      () => markUserNameChanged(userName.value),
      { done: "Your user name has been changed.", unknown: "userNameOutcomeUnknown" },
    );
  };

  return (
    <form className={form.form} onSubmit={submit} noValidate>
      <FormIntro
        title="resetUserNameTitle"
        reason="resetUserNameDesc"
        hints={["resetUserNameHint1", "resetUserNameHint2"]}
      />
      <UserNameField {...userName.props} enterKeyHint="done" />
      <Button type="submit" className={form.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
