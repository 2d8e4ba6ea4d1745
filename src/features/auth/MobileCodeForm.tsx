/*
 * Checks the code that was sent to the player's phone, and can request another one. Both requests
 * show their outcome in the same message box, but run as separate tasks, so each button has its
 * own busy state. A correct code yields a reset token, which goes into the shared reset permission
 * together with the number, and then the page for the new password opens.
 */
import { type FormEvent, useState } from "react";
import { Button } from "~/controls/Button";
import { CodeField } from "~/controls/fields/CodeField";
import { showToast } from "~/controls/toast";
import { useSingleTask } from "~/controls/useSingleTask";
import { resolveOutcome, safeToRetry } from "~/core/api/outcome";
import { authenticatorCodeError, errorText } from "~/core/fieldRules";
import { closeMenus, goToPageKey } from "~/core/goToPageKey";
import type { ApiResult } from "~/core/records/apiResult";
import { text } from "~/core/records/read";
import { t } from "~/core/texts/texts";
import { MessageBox } from "./MessageBox";
import styles from "./MobileCodeForm.module.css";
import form from "./panelForm.module.css";
import { maskMobileNumber, type Recovery, resendCode, useResetPermission, verifyCode } from "./recovery";
import { useCountdown } from "./useCountdown";

type Props = { recovery: Recovery; prefix?: string };

/** Asks for the code from the text message. After the correct code, the page for a new password opens. */
export function MobileCodeForm({ recovery, prefix: firstPrefix }: Props) {
  // Starts with the prefix of the first message. A resend can replace it, so it's state and not
  // read from the props.
  const [prefix, setPrefix] = useState(firstPrefix);
  const [code, setCode] = useState("");
  const [result, setResult] = useState<ApiResult>();
  const [verifying, verify] = useSingleTask();
  const [resending, startResend] = useSingleTask();
  // The resend button stays disabled and shows the remaining seconds while this is above zero.
  const [secondsLeft, restartCountdown] = useCountdown(60);

  const submit = (event: FormEvent) => {
    event.preventDefault();
    const error = errorText(authenticatorCodeError(code));
    if (error) return showToast(error);
    verify(async () => {
      // Clears the old message first, so that an earlier refusal isn't shown while the new code is
      // being checked.
      setResult(undefined);
      const response = await resolveOutcome(verifyCode(recovery, code, prefix), safeToRetry);
      // A refused code stays in the field, and the message appears below the buttons. An accepted
      // one shows no message, because the page changes.
      if (!response?.accepted) return setResult(response);
      const { mobile, country } = recovery;
      // Has to come before the navigation: the page for the new password copies the number from
      // this state when it mounts, and would otherwise start without it.
      useResetPermission.setState({ mobile, country, resetToken: text(response.all.resetToken) });
      goToPageKey("ForgotResetPassword", { remount: true });
    });
  };

  const resend = () =>
    startResend(async () => {
      setResult(undefined);
      const response = await resolveOutcome(resendCode(recovery), safeToRetry);
      setResult(response);
      // After a refusal or an unknown outcome, the typed code, the prefix and the countdown stay
      // as they are, since the first code may still be the one to enter.
      if (!response?.accepted) return;
      setCode("");
      // If the answer names no prefix, the previous one stays. With "AB" on display, an answer
      // with "CD" changes the label to "CD", and one without a prefix leaves "AB".
      setPrefix(text(response.data.otp_prefix) ?? prefix);
      // Runs only after an accepted resend, so a failed one can be repeated without another wait.
      restartCountdown();
    });

  return (
    <form className={form.form} onSubmit={submit} noValidate>
      <h2 className={form.title}>{t("Verification")}</h2>
      <p className={form.text}>{t("Please enter the one time password to verify your account")}</p>
      <p className={form.text}>
        {t("A code has been sent to {number}", {
          number: `${recovery.country}-${maskMobileNumber(recovery.mobile)}`,
        })}
      </p>
      <CodeField
        label={prefix ? t("Code with prefix - {prefix}", { prefix }) : t("verification_code")}
        value={code}
        onChange={setCode}
        takesFocus
        disabled={verifying || resending}
      />
      <div className={styles.buttons}>
        <Button className={styles.button} onClick={closeMenus}>
          {t("Back")}
        </Button>
        <Button className={styles.button} busy={resending} disabled={secondsLeft > 0} onClick={resend}>
          {secondsLeft > 0 ? t("Please wait {seconds}s", { seconds: secondsLeft }) : t("Resend OTP")}
        </Button>
        <Button type="submit" className={styles.main} busy={verifying}>
          {t("verify")}
        </Button>
      </div>
      <MessageBox message={result?.message} success={result?.accepted} />
    </form>
  );
}
