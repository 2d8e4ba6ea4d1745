/*
 * A `TextField` for passwords with a button that switches between hidden and readable text. The
 * caller's props follow the defaults, so a form can replace `autoComplete`, for example, but not
 * `type`, which depends on the button.
 */
import { useState } from "react";
import { MdVisibility, MdVisibilityOff } from "react-icons/md";
import { t } from "~/core/texts/texts";
import { Button } from "../Button";
import styles from "./PasswordField.module.css";
import { TextField, type TextFieldProps } from "./TextField";

/** `reveal={false}` removes the button that shows the password. */
export function PasswordField({ reveal = true, after, ...field }: TextFieldProps & { reveal?: boolean }) {
  // Switching only changes the input's `type`. The text stays, because it lives in the caller's
  // `value`.
  const [shown, setShown] = useState(false);
  return (
    <TextField
      autoComplete="current-password"
      autoCapitalize="none"
      spellCheck={false}
      {...field}
      type={shown ? "text" : "password"}
      after={
        <>
          {reveal && (
            <Button
              className={styles.eye}
              aria-label={[t(shown ? "Hide password" : "Show password"), field.label].join(": ")}
              onClick={() => setShown(!shown)}
            >
              {shown ? <MdVisibilityOff aria-hidden="true" /> : <MdVisibility aria-hidden="true" />}
            </Button>
          )}
          {after}
        </>
      }
    />
  );
}
