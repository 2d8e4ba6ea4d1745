import { type FormEvent, useState } from "react";
import { Button } from "~/controls/Button";
import { EmailField, MobileNumberField, UserNameField } from "~/controls/fields/accountFields";
import { useTextField } from "~/controls/fields/useField";
import { useSubmission } from "~/controls/fields/useSubmission";
import { showToast } from "~/controls/toast";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { requestPostJson } from "~/core/api/client";
import { resolveOutcome } from "~/core/api/outcome";
import { freeEmail } from "~/core/availability";
import { emailFault, withoutBlanks } from "~/core/fieldRules";
import { wantedDetails } from "~/core/pageAfterLogin";
import { localised, t } from "~/core/texts/texts";
import { goToNextRequiredPage, markDetailsUpdated, markUserNameChanged } from "~/player/requiredSteps";
import { DemandIntro } from "./DemandIntro";
import { useNewMobileNumber, useNewUserName } from "./newDetails";
import form from "./pageForm.module.css";
import { useRequiredStepCheck } from "./useRequiredStep";

/** User name, mobile number and e-mail address, as far as the site wants them anew. */
export function ForcedDetailsPage() {
  const [wanted] = useState(wantedDetails);
  const userName = useNewUserName();
  const mobile = useNewMobileNumber();
  const email = useTextField({ rule: emailFault, tidy: withoutBlanks, availability: freeEmail });
  const [busy, submit] = useSubmission(useSiteMutation("demand"));
  const [unsure, isStepDone] = useRequiredStepCheck();

  const asked = [
    wanted.userName && { ...userName, key: "user_name" },
    wanted.mobile && { ...mobile, key: "mobile" },
    wanted.email && { ...email, key: "email" },
  ].filter((field) => !!field);

  const update = async () => {
    const details = Object.fromEntries(asked.map(({ key, value }) => [key, value]));
    const answer = await resolveOutcome(requestPostJson("force-reset-details", details));
    if (!(await isStepDone(answer, "Alert"))) return;
    markDetailsUpdated();
    if (wanted.userName) markUserNameChanged(userName.value);
    const message = (answer?.accepted && answer.message) || "Your details have been updated.";
    showToast(localised(message));
    goToNextRequiredPage();
  };

  const onSubmit = (event: FormEvent) => {
    event.preventDefault();
    // After a lost answer a name may be taken by the player himself: then only the back office can judge it.
    submit(unsure ? [] : asked, update);
  };

  return (
    <form className={form.form} onSubmit={onSubmit} noValidate>
      <DemandIntro
        title="please_update_the_details_below"
        reason="we would strongly suggest to update your user name now in order to protect your account. Make sure your user name is :"
        hints={["Is Longer than 6 characters", "Contains alphanumeric characters only."]}
      />
      {wanted.userName && <UserNameField {...userName.props} />}
      {wanted.mobile && <MobileNumberField {...mobile.props} />}
      {wanted.email && <EmailField {...email.props} label={t("Email")} enterKeyHint="done" />}
      <Button type="submit" className={form.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
