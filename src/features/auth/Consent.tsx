/*
 * Renders the last part of the registration form without keeping any state of its own. The
 * captcha, the terms and the "Remember Me" choice come from the `Registration` object, and changes
 * go back through its props and setters. The parent that owns this object therefore has the
 * current values when the form is sent.
 */
import { CaptchaField } from "~/controls/fields/CaptchaField";
import { CheckBox } from "~/controls/fields/CheckBox";
import { TermsBox } from "~/controls/fields/TermsBox";
import { t } from "~/core/texts/texts";
import styles from "./Consent.module.css";
import type { Registration } from "./useRegistration";

/** End of the registration form, with captcha and terms. */
export function Consent({ form: { captcha, terms, remembering } }: { form: Registration }) {
  return (
    <>
      <CaptchaField captcha={captcha} label={t("CaptchaHint")} keyboard="digits" />
      <div className={styles.terms}>
        <TermsBox {...terms.props}>
          <span>{t("TermsConditions1")}</span> <b className={styles.name}>{t("TermsConditions2")}</b>{" "}
          <span>{t("TermsConditions3")}</span>
        </TermsBox>
        <CheckBox checked={remembering.remember} onChange={remembering.setRemember}>
          {t("Remember Me")}
        </CheckBox>
      </div>
    </>
  );
}
