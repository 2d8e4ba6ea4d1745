import { useEffect, useState } from "react";
import { goToPageKey } from "~/core/goToPageKey";
import { useLoginState } from "~/core/session";
import { t } from "~/core/texts/texts";
import { ForgotPassword } from "./ForgotPassword";
import { LoginForm } from "./LoginForm";
import styles from "./LoginPanel.module.css";
import { LoginSteps } from "./LoginSteps";
import type { PendingLoginStep } from "./useLoginStep";

const leaveRecovery = () => useLoginState.setState({ forgotPasswordMode: false });

/** What a visitor finds in the account panel. Closed and opened again, it begins with the login form. */
export function LoginPanel() {
  const recovering = useLoginState((s) => s.forgotPasswordMode);
  const [waiting, setWaiting] = useState<PendingLoginStep>();
  useEffect(() => leaveRecovery, []);

  if (waiting) return <LoginSteps first={waiting} />;
  return (
    <div className={styles.panel}>
      {recovering ? <ForgotPassword onBack={leaveRecovery} /> : <LoginForm onNextStep={setWaiting} />}
      <button type="button" className={styles.signUp} onClick={() => goToPageKey("Register")}>
        <span>{t("NotRegister")}</span> <span className="readable">{t("SignUp")}</span>
      </button>
    </div>
  );
}
