import type { FormEvent } from "react";
import { Button } from "~/controls/Button";
import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { showDialog } from "~/controls/dialogs/dialogs";
import { CaptchaField } from "~/controls/fields/CaptchaField";
import { useCaptcha } from "~/controls/fields/captcha";
import { TextField } from "~/controls/fields/TextField";
import { useTextField } from "~/controls/fields/useField";
import { useSubmission } from "~/controls/fields/useSubmission";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { requestPostJson } from "~/core/api/client";
import { byFlagOrMessage, resolveOutcome } from "~/core/api/outcome";
import { emailError } from "~/core/fieldRules";
import { useProfile } from "~/core/profile";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./ComplaintForm.module.css";

const requiredTextError = (text: string): TextKey | undefined =>
  text.trim() ? undefined : "This field is required.";

const requiredEmailError = (text: string): TextKey | undefined =>
  requiredTextError(text) ?? (emailError(text.trim()) ? "Please enter a valid E-mail id" : undefined);

/** Props of a field that is filled in from the profile and can't be edited. */
const lockedProps = (value: string | undefined) =>
  value && { value, disabled: true, error: undefined, mark: undefined };

/** Complaint form for players and guests. */
export function ComplaintForm() {
  const { data: profile } = useProfile();
  // The texts are kept as drafts until a complaint is accepted.
  const name = useTextField({ rule: requiredTextError, draftKey: "complaint name" });
  const email = useTextField({ rule: requiredEmailError, draftKey: "complaint email" });
  const subject = useTextField({ rule: requiredTextError, draftKey: "complaint subject" });
  const message = useTextField({ rule: requiredTextError, draftKey: "complaint message" });
  const captcha = useCaptcha("form");
  const [busy, submit] = useSubmission(useSiteMutation("complaint"));

  const send = async () => {
    const complaint = {
      complaint_name: profile?.userName ?? name.value.trim(),
      complaint_email: profile?.email ?? email.value.trim(),
      complaint_subject: subject.value,
      complaint_message: message.value,
      captcha: captcha.text,
    };
    const result = await resolveOutcome(requestPostJson("submit-complainform", complaint), {
      accepts: byFlagOrMessage,
      unknownMessage: "complaintOutcomeUnknown",
    });
    if (result && result.outcome !== "unsent") captcha.renew();
    if (!acceptedOrWarn(result, "Warning")) return;
    for (const field of [name, email, subject, message]) field.clear();
    void showDialog({ kind: "success", message: result.message ?? "Success" });
  };

  const onSubmit = (event: FormEvent) => {
    event.preventDefault();
    const editableFields = [!profile?.userName && name, !profile?.email && email, subject, message, captcha];
    submit(
      editableFields.filter((field) => !!field),
      send,
    );
  };

  return (
    <form className={styles.form} onSubmit={onSubmit} noValidate inert={busy}>
      <h1 className={`readable ${styles.title}`}>{t("ComplaintFormHeader")}</h1>
      <TextField
        {...name.props}
        {...lockedProps(profile?.userName)}
        label={t("ComplaintFormUsername")}
        autoComplete="name"
      />
      <TextField
        {...email.props}
        {...lockedProps(profile?.email)}
        label={t("ComplaintFormEmail")}
        keyboard="email"
        autoComplete="email"
      />
      <TextField {...subject.props} label={t("ComplaintFormSubject")} />
      <TextField {...message.props} label={t("ComplaintFormMessage")} lines={5} />
      <CaptchaField captcha={captcha} label={t("CaptchaHint")} keyboard="digits" />
      <ul className={styles.instructions}>
        <li>{t("ComplaintFormInstruction1")}</li>
        <li>{t("ComplaintFormInstruction2")}</li>
        <li>{t("ComplaintFormInstruction3")}</li>
      </ul>
      <Button type="submit" className={`readable ${styles.submit}`} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
