/*
 * Lets a guest recover an account by e-mail or, where the site offers it, by text message. The
 * request form holds the chosen method, the address or number and the captcha, and sends them
 * together. An e-mail request ends with a message in the same form. An accepted text message
 * request hands its data up through `onSent`, which replaces the form with the one for the code.
 */
import { type FormEvent, useRef, useState } from "react";
import { MdArrowBack, MdEmail } from "react-icons/md";
import { Button } from "~/controls/Button";
import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { showDialog } from "~/controls/dialogs/dialogs";
import { EmailField, MobileNumberField } from "~/controls/fields/accountFields";
import { CaptchaField } from "~/controls/fields/CaptchaField";
import { CountryCode, useCountries } from "~/controls/fields/CountryCode";
import { useCaptcha } from "~/controls/fields/captcha";
import { RadioGroup } from "~/controls/fields/RadioGroup";
import { useTextField } from "~/controls/fields/useField";
import { useSubmission } from "~/controls/fields/useSubmission";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { resolveOutcome, safeToRetry } from "~/core/api/outcome";
import { emailError, nationalNumber, removeSpaces } from "~/core/fieldRules";
import type { ApiResult } from "~/core/records/apiResult";
import { text } from "~/core/records/read";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import styles from "./ForgotPassword.module.css";
import { MessageBox } from "./MessageBox";
import { MobileCodeForm } from "./MobileCodeForm";
import form from "./panelForm.module.css";
import { type Recovery, requestPasswordReset } from "./recovery";

/**
 * `recovery` carries the data of the first request along, because checking and resending the code
 * need it again. `prefix` may be missing, and the code form then shows a general label.
 */
type SentCode = { recovery: Recovery; prefix?: string };

export function ForgotPassword({ onBack }: { onBack: () => void }) {
  const [sent, setSent] = useState<SentCode>();
  // Nothing here clears `sent` again, so the code form stays until this component is unmounted.
  return sent ? <MobileCodeForm {...sent} /> : <ResetRequest onSent={setSent} onBack={onBack} />;
}

/** Requests a new password by e-mail, or a code by text message. */
function ResetRequest({ onSent, onBack }: { onSent: (sent: SentCode) => void; onBack: () => void }) {
  // Until the common site state has loaded, this is `undefined`. The choice of method is then
  // hidden and "email" stays selected.
  const isSmsOffered = useSiteState((s) => s.common?.smsPasswordReset);
  const countries = useCountries();
  const [method, setMethod] = useState<Recovery["method"]>("email");
  const email = useTextField({ rule: emailError, sanitize: removeSpaces });
  const [mobile, setMobile] = useState("");
  // The first country in the list is the site's own.
  const [country, setCountry] = useState(countries[0].code);
  // The state holds the country's code, but the request and `nationalNumber` work with the dial
  // code. If the list has no such country, the dial code is empty.
  const dialCode = countries.find(({ code }) => code === country)?.phone ?? "";
  const captcha = useCaptcha("forgotPassword");
  const [result, setResult] = useState<ApiResult>();
  // React sets this ref to null when the form is unmounted, which tells a running request that its
  // form is gone.
  const formRef = useRef<HTMLFormElement>(null);
  const [busy, submit] = useSubmission(useSiteMutation("recovery"));

  const requestReset = async () => {
    // Taken before the first `await`, so the code form later gets exactly the data that was sent,
    // even if the player edits a field during the request.
    const recovery = { method, email: email.value, mobile, country: dialCode };
    const response = await resolveOutcome(requestPasswordReset(recovery, captcha.text), safeToRetry);
    // Renewed after accepted, refused and unknown outcomes alike, so the next attempt starts with
    // a new captcha.
    captcha.renew();
    // If the form was closed during the request, a dialog shows the outcome.
    if (!formRef.current && acceptedOrWarn(response))
      void showDialog({ kind: "success", message: response.message ?? "Success" });
    setResult(response);
    // The code form opens when all three conditions hold. An accepted e-mail request, or an
    // accepted mobile request with another action, just shows its message here.
    if (response?.accepted && method === "mobile" && response.action === "fpw-verify-otp")
      onSent({ recovery, prefix: text(response.data.otp_prefix) });
  };

  const send = (event: FormEvent) => {
    event.preventDefault();
    // Removes the message of the previous attempt before validation, so it can't be mistaken for
    // the answer to this one.
    setResult(undefined);
    // With the method "mobile", only the back office checks the number and the captcha.
    submit(method === "email" ? [email, captcha] : [], requestReset);
  };

  return (
    <form ref={formRef} className={form.form} onSubmit={send} noValidate>
      {isSmsOffered && (
        <RadioGroup
          className={styles.methods}
          label={t("forgotPassword")}
          options={[
            ["email", t("EmailAddress")],
            ["mobile", t("Cellphone")],
          ]}
          value={method}
          onChange={setMethod}
        />
      )}
      {method === "email" ? (
        <EmailField before={<MdEmail className={styles.icon} aria-hidden="true" />} {...email.props} />
      ) : (
        <MobileNumberField
          before={<CountryCode countries={countries} value={country} onChange={setCountry} />}
          value={mobile}
          onChange={(typed) => setMobile(nationalNumber(typed, dialCode))}
        />
      )}
      <CaptchaField captcha={captcha} />
      <MessageBox message={result && (result.message ?? "Success")} success={result?.accepted} />
      <Button type="submit" className={form.submit} busy={busy}>
        {t("Reset1")}
      </Button>
      <button type="button" className={form.link} onClick={onBack}>
        <MdArrowBack aria-hidden="true" /> <span>{t("BackLogin")}</span>
      </button>
    </form>
  );
}
