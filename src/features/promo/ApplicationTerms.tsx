import { type FormEvent, useEffect, useRef } from "react";
import { Button } from "~/controls/Button";
import { CheckBox } from "~/controls/fields/CheckBox";
import { t } from "~/core/texts/texts";
import styles from "./ApplicationPage.module.css";

const terms = [
  "I provide accurate and correct Personal Information, and am responsible for any incorrect data I provide",
  "I am committed not to carry out phishing actions. Phishing is the act of promoting a website using the name of another person`s website",
  "I am committed not to carry out promotions or create SEO / create back links using Government Link sites or any related methods or other detrimental activities.",
  "I am aware that violating these terms and conditions can result in account closure and data blocking, and I am willing to accept all consequences arising from such violation",
  "All decisions of the Admin / website organizer are final and the website Admin has the right to change these terms and conditions at any time, please read these terms and conditions carefully from time to time.",
] as const;

type Props = {
  accepted: {
    value: boolean;
    onChange: (accepted: boolean) => void;
    error?: string | false;
    inputRef: React.Ref<HTMLInputElement>;
  };
  busy: boolean;
  onSubmit: () => void;
  onBack: () => void;
};

/** What a referrer agrees to. */
export function ApplicationTerms({ accepted, busy, onSubmit, onBack }: Props) {
  const heading = useRef<HTMLHeadingElement>(null);
  useEffect(() => heading.current?.focus(), []);
  const submit = (event: FormEvent) => {
    event.preventDefault();
    onSubmit();
  };
  return (
    <form className={styles.form} onSubmit={submit} noValidate inert={busy}>
      <h2 ref={heading} className={`readable ${styles.heading}`} tabIndex={-1}>
        {t("General Referral Terms and Conditions")}
      </h2>
      <ul className={styles.terms}>
        {terms.map((term) => (
          <li key={term}>{t(term)}</li>
        ))}
      </ul>
      <div>
        <CheckBox
          checked={accepted.value}
          onChange={accepted.onChange}
          ref={accepted.inputRef}
          aria-invalid={!!accepted.error}
        >
          {t("By selecting the SUBMIT button")}
        </CheckBox>
        {accepted.error && (
          <p className={`readable ${styles.bad}`} role="alert">
            {accepted.error}
          </p>
        )}
      </div>
      <div className={styles.buttons}>
        <Button className={styles.back} onClick={onBack}>
          {t("Back")}
        </Button>
        <Button type="submit" className={styles.submit} busy={busy}>
          {t("Submit")}
        </Button>
      </div>
    </form>
  );
}
