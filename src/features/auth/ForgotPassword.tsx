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
import { emailFault, nationalNumber, withoutBlanks } from "~/core/fieldRules";
import type { Answer } from "~/core/records/answer";
import { text } from "~/core/records/read";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import styles from "./ForgotPassword.module.css";
import { MessageBox } from "./MessageBox";
import { MessageCode } from "./MessageCode";
import form from "./panelForm.module.css";
import { askForReset, type Recovery } from "./recovery";

type Sent = { recovery: Recovery; prefix?: string };

export function ForgotPassword({ onBack }: { onBack: () => void }) {
  const [sent, setSent] = useState<Sent>();
  return sent ? <MessageCode {...sent} /> : <ResetRequest onSent={setSent} onBack={onBack} />;
}

/** Asks for a new password, by e-mail or by a code in a text message. */
function ResetRequest({ onSent, onBack }: { onSent: (sent: Sent) => void; onBack: () => void }) {
  const byMessageToo = useSiteState((s) => s.common?.smsPasswordReset);
  const countries = useCountries();
  const [by, setBy] = useState<Recovery["by"]>("email");
  const email = useTextField({ rule: emailFault, tidy: withoutBlanks });
  const [mobile, setMobile] = useState("");
  // The site's own country at first.
  const [country, setCountry] = useState(countries[0].code);
  const dialCode = countries.find(({ code }) => code === country)?.phone ?? "";
  const captcha = useCaptcha("forgotPassword");
  const [answer, setAnswer] = useState<Answer>();
  const element = useRef<HTMLFormElement>(null);
  const [busy, submit] = useSubmission(useSiteMutation("recovery"));

  const ask = async () => {
    const recovery = { by, email: email.value, mobile, country: dialCode };
    const reply = await resolveOutcome(askForReset(recovery, captcha.text), safeToRetry);
    captcha.renew();
    // Whoever has closed the panel meanwhile is told all the same.
    if (!element.current && acceptedOrWarn(reply))
      void showDialog({ kind: "success", message: reply.message ?? "Success" });
    setAnswer(reply);
    if (reply?.accepted && by === "mobile" && reply.action === "fpw-verify-otp")
      onSent({ recovery, prefix: text(reply.data.otp_prefix) });
  };

  const send = (event: FormEvent) => {
    event.preventDefault();
    setAnswer(undefined);
    // A number and its captcha are judged by the back office alone.
    submit(by === "email" ? [email, captcha] : [], ask);
  };

  return (
    <form ref={element} className={form.form} onSubmit={send} noValidate>
      {byMessageToo && (
        <RadioGroup
          className={styles.ways}
          label={t("forgotPassword")}
          options={[
            ["email", t("EmailAddress")],
            ["mobile", t("Cellphone")],
          ]}
          value={by}
          onChange={setBy}
        />
      )}
      {by === "email" ? (
        <EmailField before={<MdEmail className={styles.icon} aria-hidden="true" />} {...email.props} />
      ) : (
        <MobileNumberField
          before={<CountryCode countries={countries} value={country} onChange={setCountry} />}
          value={mobile}
          onChange={(typed) => setMobile(nationalNumber(typed, dialCode))}
        />
      )}
      <CaptchaField captcha={captcha} />
      <MessageBox message={answer && (answer.message ?? "Success")} good={answer?.accepted} />
      <Button type="submit" className={form.submit} busy={busy}>
        {t("Reset1")}
      </Button>
      <button type="button" className={form.link} onClick={onBack}>
        <MdArrowBack aria-hidden="true" /> <span>{t("BackLogin")}</span>
      </button>
    </form>
  );
}
