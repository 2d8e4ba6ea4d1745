/*
 * Shows a captcha as a text field whose trailing button holds the image and loads a new one. Text,
 * error, focus ref and renewal all come from the `Captcha` object of the caller, so the component
 * keeps no state of its own and two fields with the same object would show the same text.
 */
import type { ReactNode } from "react";
import { MdBrokenImage, MdRefresh } from "react-icons/md";
import { messageOf } from "~/core/api/errors";
import { errorText, maxLength } from "~/core/fieldRules";
import { t } from "~/core/texts/texts";
import { Button } from "../Button";
import { SmallLoadingIndicator } from "../LoadingIndicator";
import styles from "./CaptchaField.module.css";
import type { Captcha } from "./captcha";
import { TextField } from "./TextField";

type Props = {
  captcha: Captcha;
  /** Without a label, the placeholder describes the field. */
  label?: ReactNode;
  /**
   * With `digits`, `TextField` reduces the text to digits before it reaches `captcha.changeText`.
   */
  keyboard?: "text" | "digits";
};

/** Field for the code in an image. A tap on the image or the arrow next to it loads a new image. */
export function CaptchaField({ captcha, label, keyboard }: Props) {
  const { picture } = captcha;
  // An error about the typed text goes before a failure to load the picture. The result also
  // decides about the hidden note below, which is left out while there is an error, so that a
  // screen reader doesn't announce two messages.
  const error = errorText(captcha.error) ?? (picture.error && messageOf(picture.error));
  return (
    <TextField
      className={styles.field}
      label={label ?? t("CaptchaHint")}
      labelHidden={!label}
      hint={label ? undefined : t("CaptchaHint")}
      keyboard={keyboard}
      maxLength={maxLength.captcha}
      autoComplete="off"
      autoCapitalize="none"
      spellCheck={false}
      enterKeyHint="done"
      value={captcha.text}
      onChange={captcha.changeText}
      error={error}
      note={error ? undefined : t("ErrorCaptchaRequired")}
      noteHidden
      inputRef={captcha.inputRef}
      after={
        <Button className={styles.renew} aria-label={t("New picture")} onClick={captcha.renew}>
          <span className={styles.picture}>
            {picture.data && <img src={picture.data} alt="" />}
            {picture.isPending && <SmallLoadingIndicator />}
            {picture.isError && <MdBrokenImage aria-hidden="true" />}
          </span>
          <MdRefresh aria-hidden="true" />
        </Button>
      }
    />
  );
}
