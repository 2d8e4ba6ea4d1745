/*
 * Shows a login form whose fields live in component state until submit. Submitting passes the
 * `login` request and the user name to `enter` and waits for the step it yields. Only a `refused`
 * step is handled here: its localised message becomes the error of the password field.
 */
import { type FormEvent, useState } from "react";
import { Button } from "~/controls/Button";
import { PasswordField } from "~/controls/PasswordField";
import { TextField } from "~/controls/TextField";
import { requestMultipart } from "~/core/api/client";
import { enter } from "~/core/completeLogin";
import { localised, t } from "~/core/texts/texts";
import styles from "./StandInLogin.module.css";

/** Until the login panel is there: name and password, nothing else. */
export function StandInLogin() {
  const [userName, setUserName] = useState("");
  const [password, setPassword] = useState("");
  const [busy, setBusy] = useState(false);
  const [failure, setFailure] = useState("");
  const submit = async (event: FormEvent) => {
    // Without this, the browser would send the form itself and load a new page, which would
    // discard the component's state.
    event.preventDefault();
    setBusy(true);
    const step = await enter(requestMultipart("login", { user_name: userName, password }), { userName });
    setBusy(false);
    if (step?.kind === "refused") setFailure(localised(step.message));
  };
  return (
    <form className={styles.form} onSubmit={submit}>
      <TextField
        label={t("username")}
        autoComplete="username"
        autoCapitalize="none"
        value={userName}
        onChange={setUserName}
      />
      <PasswordField
        label={t("password")}
        autoComplete="current-password"
        value={password}
        onChange={setPassword}
        error={failure}
      />
      <Button type="submit" className={styles.submit} busy={busy}>
        {t("login")}
      </Button>
    </form>
  );
}
