import { type FormEvent, useRef, useState } from "react";
import { MdArrowForward, MdLock, MdPerson } from "react-icons/md";
import { Button } from "~/controls/Button";
import { UserNameField } from "~/controls/fields/accountFields";
import { CheckBox } from "~/controls/fields/CheckBox";
import { PasswordField } from "~/controls/fields/PasswordField";
import { LoadingIndicator } from "~/controls/LoadingIndicator";
import { showToast } from "~/controls/toast";
import { requestMultipart } from "~/core/api/client";
import { faultText, loginUserNameFault, maxLength, seemsUserName, withoutBlanks } from "~/core/fieldRules";
import { useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { loginPasswordFault, typedLoginPasswordFault } from "~/player/passwordRules";
import { retryAsGuest } from "~/player/retryAsGuest";
import styles from "./LoginForm.module.css";
import { MessageBox } from "./MessageBox";
import form from "./panelForm.module.css";
import { SocialSignIn } from "./SocialSignIn";
import { type PendingLoginStep, useLoginStep } from "./useLoginStep";

export function LoginForm({ onNextStep }: { onNextStep: (waiting: PendingLoginStep) => void }) {
  // Absent until the first change: nobody is told off for a field not yet touched.
  const [userName, setUserName] = useState<string>();
  const [password, setPassword] = useState<string>();
  const [remember, setRemember] = useState(true);
  const userNameField = useRef<HTMLInputElement>(null);
  const passwordField = useRef<HTMLInputElement>(null);
  const social = useSiteState((s) => s.common?.settings.socialLogin);
  const { busy, message, sendLoginStep } = useLoginStep(onNextStep);
  // Beside a refusal a tick would say that the name exists, and only the password is wrong.
  const rightMark = busy || message ? undefined : "valid";

  const submit = (event: FormEvent) => {
    event.preventDefault();
    const user_name = userName ?? "";
    const typedPassword = password ?? "";
    const nameFault = loginUserNameFault(user_name);
    const fault = nameFault ?? loginPasswordFault(typedPassword);
    if (fault) {
      (nameFault ? userNameField : passwordField).current?.focus();
      return showToast(t(fault));
    }
    const send = () => requestMultipart("login", { user_name, password: typedPassword });
    sendLoginStep({ userName: user_name, remember }, () => retryAsGuest(send));
  };

  return (
    <>
      <form className={form.form} onSubmit={submit} noValidate inert={busy}>
        <UserNameField
          before={<MdPerson className={styles.icon} aria-hidden="true" />}
          value={userName ?? ""}
          // Blanks are left out, as at the registration: whoever is called "Budi Santoso" typed it so there, too.
          onChange={(typed) => setUserName(withoutBlanks(typed))}
          mark={userName === undefined ? undefined : seemsUserName(userName) ? rightMark : "invalid"}
          inputRef={userNameField}
        />
        <PasswordField
          label={t("password")}
          name="password"
          enterKeyHint="go"
          maxLength={maxLength.password}
          before={<MdLock className={styles.icon} aria-hidden="true" />}
          value={password ?? ""}
          onChange={setPassword}
          error={password !== undefined && faultText(typedLoginPasswordFault(password))}
          inputRef={passwordField}
        />
        <CheckBox className={styles.remember} checked={remember} onChange={setRemember}>
          {t("Remember Me")}
        </CheckBox>
        <MessageBox message={message} />
        {social && <SocialSignIn remember={remember} sendLoginStep={sendLoginStep} />}
        <Button type="submit" className={form.submit} disabled={busy}>
          {t("login")}
        </Button>
        <button
          type="button"
          className={form.link}
          onClick={() => useLoginState.setState({ forgotPasswordMode: true })}
        >
          <span>{t("ForgotPassword")}</span> <MdArrowForward aria-hidden="true" />
        </button>
      </form>
      {/* Over the form, not in its place: password managers watch the fields they have filled. */}
      {busy && (
        <div className={styles.busy}>
          <LoadingIndicator />
        </div>
      )}
    </>
  );
}
