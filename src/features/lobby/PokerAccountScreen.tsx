/*
 * Guides the player through two steps: downloading the Android poker app, and setting a password
 * for the ID that its login needs. The steps are rendered from the query for that ID, so the form
 * gets it as a plain string. The form checks both entries on each render, sends them only if
 * neither has an error, and empties itself when the result is accepted or contains a message.
 */
import { type FormEvent, useRef, useState } from "react";
import { Button } from "~/controls/Button";
import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { showDialog } from "~/controls/dialogs/dialogs";
import { PasswordField } from "~/controls/fields/PasswordField";
import { TextField } from "~/controls/fields/TextField";
import { QueryContent } from "~/controls/QueryContent";
import { showToast } from "~/controls/toast";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { resolveOutcome } from "~/core/api/outcome";
import { settings } from "~/core/settings";
import { t } from "~/core/texts/texts";
import { openUrl } from "~/platform/links";
import { AppGuide, PasswordCriteria } from "./AppGuide";
import styles from "./PokerAccountScreen.module.css";
import { pokerPasswordError, pokerRepeatError, setPokerPassword, usePokerPlayerId } from "./pokerAccount";

const downloadPokerApp = async () => {
  // `openUrl` can fail by rejecting or by resolving to false. The `catch` turns the first case
  // into the second, so both end in the same toast.
  if (!(await openUrl(settings.pokerAppUrl, { fallbackToSameTab: true }).catch(() => false)))
    showToast(t("Unable to download Apk please try again later"));
};

/** Download of the poker app, and the player's account in it. */
export function PokerAccountScreen() {
  const playerId = usePokerPlayerId();
  return (
    <QueryContent query={playerId}>
      {(id) => (
        <AppGuide
          className={styles.page}
          title={t("How to play idn poker download version")}
          steps={[
            {
              text: t("Start download the apps from download button below."),
              content: (
                <Button className={styles.button} onClick={() => void downloadPokerApp()}>
                  {t("Android")}
                </Button>
              ),
            },
            {
              text: t("Launch the apps in your mobile and login with the ID and password from below."),
              content: <PasswordForm playerId={id} />,
            },
          ]}
        />
      )}
    </QueryContent>
  );
}

function PasswordForm({ playerId }: { playerId: string }) {
  const [password, setPassword] = useState("");
  const [repeated, setRepeated] = useState("");
  // Errors are shown in fields that the player has filled in and left. After a submit, all errors are shown.
  const [touched, setTouched] = useState({ password: false, repeated: false });
  const [busy, send] = useSiteMutation("pokerPassword");
  const passwordInput = useRef<HTMLInputElement>(null);
  const repeatedInput = useRef<HTMLInputElement>(null);
  const passwordError = pokerPasswordError(password);
  // Also depends on the first password, so editing that one after the repetition can bring this
  // error back or remove it.
  const repeatedError = pokerRepeatError(repeated, password);

  // Resets `touched` too, because otherwise the emptied fields could show errors at once.
  const clearForm = () => {
    setPassword("");
    setRepeated("");
    setTouched({ password: false, repeated: false });
  };

  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (passwordError || repeatedError) {
      // Reveals errors even in a field that the player hasn't left yet. The focus goes to the
      // first field that has one.
      setTouched({ password: true, repeated: true });
      (passwordError ? passwordInput : repeatedInput).current?.focus();
      return showToast(t(repeatedError ? "Password mismatch" : "Please enter valid password"));
    }
    void send(async () => {
      const result = await resolveOutcome(setPokerPassword(playerId, password, repeated), {
        unknownMessage: "passwordOutcomeUnknown",
      });
      // A refusal with a message also empties the fields, so the player starts over. Without
      // acceptance or message, the entries stay for another try.
      if (result?.accepted || result?.all.message) clearForm();
      // Only an accepted result gets to the success dialog below.
      if (!acceptedOrWarn(result)) return;
      void showDialog({ kind: "success", message: result.message ?? "Your password has been changed." });
    });
  };

  // `noValidate` leaves the checks to `submit`. The read-only ID is a real field with
  // `autoComplete="username"`, so that password managers can store the new password under it.
  // Leaving an empty field sets its `touched` to false, so moving through the form without typing
  // shows no errors.
  return (
    <form className={styles.form} onSubmit={submit} noValidate>
      <TextField
        label={`${t("UserNameProfile")} :`}
        name="username"
        autoComplete="username"
        readOnly
        value={playerId}
        onChange={() => {}}
      />
      <PasswordField
        inputRef={passwordInput}
        label={`${t("NewPassword_star")} :`}
        name="new-password"
        autoComplete="new-password"
        enterKeyHint="next"
        maxLength={20}
        value={password}
        onChange={setPassword}
        onBlur={() => setTouched({ ...touched, password: !!password })}
        error={touched.password && passwordError && t(passwordError)}
      />
      <PasswordField
        inputRef={repeatedInput}
        label={`${t("RepeatPasswordMandatory")}* :`}
        name="repeated-password"
        autoComplete="new-password"
        enterKeyHint="done"
        maxLength={20}
        value={repeated}
        onChange={setRepeated}
        onBlur={() => setTouched({ ...touched, repeated: !!repeated })}
        error={touched.repeated && repeatedError && t(repeatedError)}
      />
      <PasswordCriteria
        title={t("Here are the criteria of password input:")}
        criteria={[
          t("Minimum 8 and Maximum 15 characters"),
          t("Must contain letter, number and special characters"),
        ]}
      />
      <Button type="submit" className={styles.button} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
