/*
 * Logs a guest in with user name and password, or through a social account if the site has that
 * switched on. Both ways share one `sendLoginStep`, and with it one busy flag and one message.
 * Submitting checks the user name, then the password, and sends the first attempt only if both
 * pass. If the back office wants a PIN or a code as well, `onNextStep` passes the pending step to
 * the parent.
 */
import { type FormEvent, useRef, useState } from "react";
import { MdArrowForward, MdLock, MdPerson } from "react-icons/md";
import { Button } from "~/controls/Button";
import { UserNameField } from "~/controls/fields/accountFields";
import { CheckBox } from "~/controls/fields/CheckBox";
import { PasswordField } from "~/controls/fields/PasswordField";
import { LoadingIndicator } from "~/controls/LoadingIndicator";
import { showToast } from "~/controls/toast";
import { requestMultipart } from "~/core/api/client";
import { errorText, loginUserNameError, looksLikeUserName, maxLength, removeSpaces } from "~/core/fieldRules";
import { useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { loginPasswordError, typedLoginPasswordError } from "~/player/passwordRules";
import { retryAsGuest } from "~/player/retryAsGuest";
import styles from "./LoginForm.module.css";
import { MessageBox } from "./MessageBox";
import form from "./panelForm.module.css";
import { SocialSignIn } from "./SocialSignIn";
import { type PendingLoginStep, useLoginStep } from "./useLoginStep";

export function LoginForm({ onNextStep }: { onNextStep: (pendingStep: PendingLoginStep) => void }) {
  // `undefined` until the player types, because an untouched field shows no error.
  const [userName, setUserName] = useState<string>();
  // Also `undefined` at first. Once the player has typed and deleted everything it's an empty
  // string, which the field does check.
  const [password, setPassword] = useState<string>();
  const [remember, setRemember] = useState(true);
  // The two refs let `submit` move the focus to the field that has to be corrected.
  const userNameField = useRef<HTMLInputElement>(null);
  const passwordField = useRef<HTMLInputElement>(null);
  // The social buttons stay hidden until the common site state has loaded, because the value is
  // `undefined` before that.
  const social = useSiteState((s) => s.common?.settings.socialLogin);
  const { busy, message, sendLoginStep } = useLoginStep(onNextStep);
  // The "valid" mark is hidden during a login and after a refusal, because it would suggest that the user name exists
  // and only the password is wrong.
  const validMark = busy || message ? undefined : "valid";

  const submit = (event: FormEvent) => {
    event.preventDefault();
    // An untouched field counts as empty here, so the rules below also run for a form that is sent
    // without any typing.
    const user_name = userName ?? "";
    const typedPassword = password ?? "";
    const nameError = loginUserNameError(user_name);
    // The user name comes first: the password rule runs only if the name has no error. With both
    // fields wrong, the player sees one toast about the name, and the password's turn comes at the
    // next attempt.
    const error = nameError ?? loginPasswordError(typedPassword);
    if (error) {
      // `nameError` tells which rule produced the error, so the focus goes to the field that the
      // toast is about.
      (nameError ? userNameField : passwordField).current?.focus();
      return showToast(t(error));
    }
    // Wrapped in a function, so that `retryAsGuest` can build and send the request a second time.
    // A promise that has already started couldn't be repeated.
    const send = () => requestMultipart("login", { user_name, password: typedPassword });
    // The attempt keeps the user name and the "Remember Me" choice as they were when the form was
    // sent. Later steps receive this object, since the login form is gone by then.
    sendLoginStep({ userName: user_name, remember }, () => retryAsGuest(send));
  };

  return (
    <>
      <form className={form.form} onSubmit={submit} noValidate inert={busy}>
        <UserNameField
          before={<MdPerson className={styles.icon} aria-hidden="true" />}
          value={userName ?? ""}
          // Removes spaces, because the registration form also does: "Budi Santoso" is registered as "BudiSantoso".
          onChange={(typed) => setUserName(removeSpaces(typed))}
          mark={userName === undefined ? undefined : looksLikeUserName(userName) ? validMark : "invalid"}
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
          error={password !== undefined && errorText(typedLoginPasswordError(password))}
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
      {/* Covers the form instead of replacing it, because password managers watch the fields that they have filled. */}
      {busy && (
        <div className={styles.busy}>
          <LoadingIndicator />
        </div>
      )}
    </>
  );
}
