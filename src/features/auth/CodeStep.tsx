/*
 * Handles the login step in which the back office wants a code from an authenticator app. The
 * typed code is checked locally, then posted through `sendLoginStep`, which also supplies the busy
 * flag and the message below the button. If the login needs yet another step, the hook can report
 * it through `onNextStep`, and the parent swaps the form.
 */
import { type FormEvent, useState } from "react";
import { Button } from "~/controls/Button";
import { CodeField } from "~/controls/fields/CodeField";
import { showToast } from "~/controls/toast";
import { requestPostJson } from "~/core/api/client";
import { authenticatorCodeError, errorText } from "~/core/fieldRules";
import { t } from "~/core/texts/texts";
import type { LoginAttempt } from "~/player/attemptLogin";
import { MessageBox } from "./MessageBox";
import styles from "./panelForm.module.css";
import { type PendingLoginStep, useLoginStep } from "./useLoginStep";

type Props = { attempt: LoginAttempt; onNextStep: (pendingStep: PendingLoginStep) => void };

/** Asks for the code of the player's authenticator app. */
export function CodeStep({ attempt, onNextStep }: Props) {
  const [code, setCode] = useState("");
  const { busy, message, sendLoginStep } = useLoginStep(onNextStep);

  const submit = (event: FormEvent) => {
    event.preventDefault();
    // A code that breaks the local rule ends here with a toast: no request is sent, and the typed
    // text stays for correction.
    const error = errorText(authenticatorCodeError(code));
    if (error) return showToast(error);
    // The request is passed as a function, so it starts when the hook calls it. The last callback
    // empties the field for a new code.
    sendLoginStep(
      attempt,
      () => requestPostJson("validate-2fa", { pincode: code }),
      () => setCode(""),
    );
  };

  return (
    <form className={styles.form} onSubmit={submit} noValidate>
      <h2 className={styles.title}>{t("enter_2fa_code")}</h2>
      <p className={styles.text}>
        {t("enter_the_verification_code_generated_by_authenticator_app_on_your_phone")}
      </p>
      <CodeField
        label={t("verifaction_code_from_app")}
        value={code}
        onChange={setCode}
        takesFocus
        disabled={busy}
      />
      <Button type="submit" className={styles.submit} busy={busy}>
        {t("submit")}
      </Button>
      <MessageBox message={message} />
    </form>
  );
}
