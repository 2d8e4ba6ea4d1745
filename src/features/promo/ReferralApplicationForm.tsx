/*
 * Collects a verified contact, a bank account, a full name and a picture of an identity document,
 * and sends them together once the terms are accepted. `showTerms` validates the details and
 * switches to the terms step, from which `sendApplication` submits them. The fields are created
 * here and not in the steps, so their values survive going back and forth. The outcome appears in
 * a dialog, and the profile and the application state are reloaded where it may have changed them.
 */
import { type FormEvent, useState } from "react";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs/dialogs";
import { Select } from "~/controls/fields/Select";
import { TextField } from "~/controls/fields/TextField";
import { useField } from "~/controls/fields/useField";
import { useMutationSubmission } from "~/controls/fields/useMutationSubmission";
import { useSubmission } from "~/controls/fields/useSubmission";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { useLayer } from "~/controls/layers";
import { maxLength, minNameLength } from "~/core/fieldRules";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { reloadProfile } from "~/core/profile";
import type { Profile } from "~/core/records/profile";
import type { ReferralApplication } from "~/core/records/referral";
import { useSiteState } from "~/core/siteState";
import { type TextKey, t } from "~/core/texts/texts";
import { openAddAccount } from "~/money/AddAccountDialog";
import { ContactVerificationForm } from "./ContactVerificationForm";
import { IdentityPicture } from "./IdentityPicture";
import styles from "./ReferralApplicationPage.module.css";
import { ReferralApplicationTerms } from "./ReferralApplicationTerms";
import { reloadReferralApplication, submitReferralApplication } from "./referralApplication";
import { useContactCheck } from "./useContactCheck";

const fullNameError = (typed: string): TextKey | undefined => {
  if (!typed) return "FullNameValidationError";
  // The minimum depends on the typed text, so it is worked out anew for each check. A name of
  // exactly the minimum length passes.
  return typed.length < minNameLength(typed) ? "validFullName" : undefined;
};

type Props = { application: ReferralApplication; profile: Profile | undefined };

/** Application for the referral programme in two steps, details and terms. The back key returns to the details. */
export function ReferralApplicationForm({ application, profile }: Props) {
  const { accounts } = application;
  const isMobileAllowed = useSiteState((s) => s.common?.settings.otpReferral);
  // Empty unless the site setting allows mobile numbers. `useContactCheck` and the contact form
  // get this same list, so they can't disagree about the countries.
  const countries = isMobileAllowed ? application.countries : [];
  const contact = useContactCheck(countries, profile);
  // The value is an account's ID. The rule looks it up in the current `accounts`, so an ID that is
  // no longer listed is refused just like a missing choice.
  const account = useField<string, HTMLButtonElement>("", {
    rule: (id): TextKey | undefined =>
      accounts.some((own) => own.id === id) ? undefined : "Bank not selected",
  });
  const name = useField(profile?.firstName ?? "", { rule: fullNameError });
  const picture = useField<File | undefined, HTMLButtonElement>(undefined, {
    rule: (file): TextKey | undefined => (file ? undefined : "IC / Passport file must be selected"),
  });
  // Validated only when the terms step is submitted, so the unticked box doesn't block the step
  // before it.
  const terms = useField(false, {
    rule: (ticked): TextKey | undefined =>
      ticked ? undefined : "Confirmation of Terms & Conditions is required",
  });
  const [isTermsStep, setIsTermsStep] = useState(false);
  useLayer(isTermsStep, () => setIsTermsStep(false));
  // `check` covers the local move from the details to the terms, and `submit` covers the request.
  // Only the request has a `busy` flag here, which can already be set when the form is opened
  // again.
  const [, check] = useSubmission();
  const [busy, submit] = useMutationSubmission("referral");

  const showTerms = (event: FormEvent) => {
    event.preventDefault();
    // The fields are in the order of the page. `contact.proof` represents the contact form, which
    // has its own submit, so the player can't go on to the terms without a verified contact.
    check([contact.proof, account, name, picture], async () => setIsTermsStep(true));
  };

  const sendApplication = async () => {
    // The details were validated before the terms step, but the types still allow undefined. This
    // narrows them, and nothing is sent if either is missing by now.
    if (!contact.verified.value || !picture.value) return;
    const result = await submitReferralApplication({
      verified: contact.verified.value,
      account: account.value,
      name: name.value,
      picture: picture.value,
    });
    // Without a result there is no outcome to report, so neither a dialog nor a reload follows.
    if (!result) return;
    // Default message for an accepted application. The other outcomes always have a message.
    const { outcome, message = "referralInprogress" } = result;
    if (outcome === "accepted") {
      void showDialog({ kind: "success", message });
      // The response may arrive after the player has moved to another page, and they should not be
      // pulled away from there.
      if (useNavigationState.getState().pageKey === "ReferralActivateForm") goToPageKey("Home");
      // Runs in the background. A failed reload is ignored, because the application has been
      // accepted regardless.
      void reloadProfile().catch(() => {});
    } else void showDialog({ kind: "error", title: "Alert", message });
    // After an unknown outcome, the reloaded state shows whether the application has arrived.
    if (outcome === "accepted" || outcome === "unknown") await reloadReferralApplication();
  };

  // Has to come before the `busy` check below. Otherwise the loading box would replace the terms
  // as soon as the application is being sent.
  if (isTermsStep)
    return (
      <ReferralApplicationTerms
        accepted={terms.props}
        busy={busy}
        onSubmit={() => submit([terms], sendApplication)}
        onBack={() => setIsTermsStep(false)}
      />
    );
  // The form was reopened while the application is still being sent. The response decides what is shown next.
  if (busy) return <LoadingBox />;
  // The two forms are siblings, because HTML doesn't allow nested forms. Submitting the first
  // verifies the code, and submitting the second leads to the terms. A rejected application shows
  // its reason below them, and the player can apply again.
  return (
    <>
      <ContactVerificationForm check={contact} countries={countries} playerName={name.value} />
      <form className={styles.form} onSubmit={showTerms} noValidate>
        <Select
          {...account.props}
          label={t("Bank")}
          entries={accounts.map(({ id, provider, number }) => ({
            value: id,
            label: `${provider} ${number}`,
          }))}
          placeholder={t("PleaseSelectBank")}
        />
        {application.mayAddBank && (
          <Button className={styles.addBank} onClick={() => openAddAccount()}>
            {t("Add Bank")}
          </Button>
        )}
        <TextField
          {...name.props}
          label={t("fullname")}
          name="name"
          autoComplete="name"
          enterKeyHint="done"
          maxLength={maxLength.accountHolder}
        />
        <IdentityPicture {...picture.props} />
        <Button type="submit" className={styles.submit}>
          {t("Submit")}
        </Button>
      </form>
      {application.state === "rejected" && (
        <p className={styles.notice}>{`${t("referralRejectMsg")} ${application.reason ?? ""}`}</p>
      )}
    </>
  );
}
