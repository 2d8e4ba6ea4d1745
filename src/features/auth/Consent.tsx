import { CaptchaField } from "~/controls/fields/CaptchaField";
import { CheckBox } from "~/controls/fields/CheckBox";
import { t } from "~/core/texts/texts";
import styles from "./Consent.module.css";
import type { Registration } from "./useRegistration";

/** Captcha and terms: what a registration ends with. */
export function Consent({ form: { captcha, terms, remembering } }: { form: Registration }) {
  const { value, onChange, error, inputRef } = terms.props;
  return (
    <>
      <CaptchaField captcha={captcha} label={t("CaptchaHint")} keyboard="digits" />
      <div className={styles.terms}>
        <CheckBox checked={value} onChange={onChange} ref={inputRef} aria-invalid={!!error}>
          {t("TermsConditions1")} <b className={styles.name}>{t("TermsConditions2")}</b>{" "}
          {t("TermsConditions3")}
        </CheckBox>
        {error && (
          <p className={styles.error} role="alert">
            {error}
          </p>
        )}
        <CheckBox checked={remembering.remember} onChange={remembering.setRemember}>
          {t("Remember Me")}
        </CheckBox>
      </div>
    </>
  );
}
