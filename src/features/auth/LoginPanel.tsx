/*
 * Switches the guest's panel between the login form, password recovery and the further steps of a
 * login. The recovery mode lives in the shared login state, while a pending step is local and
 * takes precedence over it.
 */
import { useEffect, useState } from "react";
import { goToPageKey } from "~/core/goToPageKey";
import { useLoginState } from "~/core/session";
import { t } from "~/core/texts/texts";
import { ForgotPassword } from "./ForgotPassword";
import { LoginForm } from "./LoginForm";
import styles from "./LoginPanel.module.css";
import { LoginSteps } from "./LoginSteps";
import type { PendingLoginStep } from "./useLoginStep";

const showLoginForm = () => useLoginState.setState({ forgotPasswordMode: false });

/** Content of the account panel for guests. Starts with the login form each time the panel opens. */
export function LoginPanel() {
  const isPasswordForgotten = useLoginState((s) => s.forgotPasswordMode);
  const [pendingStep, setPendingStep] = useState<PendingLoginStep>();
  // The effect does nothing on opening. It returns `showLoginForm` as its cleanup, which runs on
  // unmounting, so a panel closed during recovery opens with the login form next time.
  useEffect(() => showLoginForm, []);

  if (pendingStep) return <LoginSteps first={pendingStep} />;
  return (
    <div className={styles.panel}>
      {isPasswordForgotten ? (
        <ForgotPassword onBack={showLoginForm} />
      ) : (
        <LoginForm onNextStep={setPendingStep} />
      )}
      <button type="button" className={styles.signUp} onClick={() => goToPageKey("Register")}>
        <span>{t("NotRegister")}</span> <span className="readable">{t("SignUp")}</span>
      </button>
    </div>
  );
}
