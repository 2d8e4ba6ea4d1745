/*
 * Shows a form with just those account fields that the site wants renewed, and sends them in one
 * request. Validation goes through `useSubmission`, and `isStepDone` then judges the outcome,
 * including one that stayed unknown. Once the step counts as done, the change is recorded locally,
 * a toast confirms it and the next required page opens.
 */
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
import { emailError, removeSpaces } from "~/core/fieldRules";
import { requiredDetails } from "~/core/pageAfterLogin";
import { localised, t } from "~/core/texts/texts";
import { goToNextRequiredPage, markDetailsUpdated, markUserNameChanged } from "~/player/requiredSteps";
import { FormIntro } from "./FormIntro";
import { useNewMobileNumber, useNewUserName } from "./newDetails";
import form from "./pageForm.module.css";
import { useRequiredStepCheck } from "./useRequiredStep";

/** Asks for a new user name, mobile number or e-mail address, depending on what the site requires. */
export function ForcedDetailsPage() {
  // Kept from the first render, so the set of fields stays the same while the form is open, even
  // after the details are marked as updated.
  const [required] = useState(requiredDetails);
  // All three hooks run even if a single field is required, because React needs the same hooks in
  // each render. `requiredFields` picks those that count.
  const userName = useNewUserName();
  const mobile = useNewMobileNumber();
  const email = useTextField({ rule: emailError, sanitize: removeSpaces, availability: freeEmail });
  const [busy, submit] = useSubmission(useSiteMutation("requiredStep"));
  const [outcomeUnknown, isStepDone] = useRequiredStepCheck();

  // `key` is the name of the value in the request. Fields that aren't required leave a falsy
  // entry, which the filter drops, so they're neither validated nor sent.
  const requiredFields = [
    required.userName && { ...userName, key: "user_name" },
    required.mobile && { ...mobile, key: "mobile" },
    required.email && { ...email, key: "email" },
  ].filter((field) => !!field);

  const updateDetails = async () => {
    // If a user name and an e-mail address are required, this gives an object with the two
    // properties `user_name` and `email`, and no `mobile`.
    const details = Object.fromEntries(requiredFields.map(({ key, value }) => [key, value]));
    const result = await resolveOutcome(requestPostJson("force-reset-details", details));
    // If the step isn't done, nothing is marked and the player stays on the form with the typed
    // values.
    if (!(await isStepDone(result, "Alert"))) return;
    // Recorded before the move to the next required page, so that this step already counts as done
    // by then.
    markDetailsUpdated();
    if (required.userName) markUserNameChanged(userName.value);
    // The step can be done without an accepted result, for example after an unknown outcome. The
    // default text then stands in, as it does for an accepted result with an empty message.
    const message = (result?.accepted && result.message) || "Your details have been updated.";
    showToast(localised(message));
    goToNextRequiredPage();
  };

  const onSubmit = (event: FormEvent) => {
    event.preventDefault();
    // After an unknown outcome, the fields aren't validated. The update may have succeeded, and the back office would
    // then report the player's own new details as taken.
    submit(outcomeUnknown ? [] : requiredFields, updateDetails);
  };

  return (
    <form className={form.form} onSubmit={onSubmit} noValidate>
      <FormIntro
        title="please_update_the_details_below"
        reason="we would strongly suggest to update your user name now in order to protect your account. Make sure your user name is :"
        hints={["Is Longer than 6 characters", "Contains alphanumeric characters only."]}
      />
      {required.userName && <UserNameField {...userName.props} />}
      {required.mobile && <MobileNumberField {...mobile.props} />}
      {required.email && <EmailField {...email.props} label={t("Email")} enterKeyHint="done" />}
      <Button type="submit" className={form.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
