/*
 * Shows the referral terms as a form with a checkbox, a way back and a submit button. It holds no
 * state of its own: the checkbox is driven by `accepted`, and the caller decides in `onSubmit`
 * whether the application may be sent.
 */
import { type ComponentProps, type FormEvent, useEffect, useRef } from "react";
import { Button } from "~/controls/Button";
import { TermsBox } from "~/controls/fields/TermsBox";
import { t } from "~/core/texts/texts";
import styles from "./ReferralApplicationPage.module.css";

/**
 * Each sentence is the key passed to `t` as well as the React key of its list item, so a changed
 * wording changes the lookup, and entries have to stay unique.
 */
const terms = [
  "I provide accurate and correct Personal Information, and am responsible for any incorrect data I provide",
  "I am committed not to carry out phishing actions. Phishing is the act of promoting a website using the name of another person`s website",
  "I am committed not to carry out promotions or create SEO / create back links using Government Link sites or any related methods or other detrimental activities.",
  "I am aware that violating these terms and conditions can result in account closure and data blocking, and I am willing to accept all consequences arising from such violation",
  "All decisions of the Admin / website organizer are final and the website Admin has the right to change these terms and conditions at any time, please read these terms and conditions carefully from time to time.",
] as const;

type Props = {
  /** Props of the checkbox. */
  accepted: Omit<ComponentProps<typeof TermsBox>, "children">;
  busy: boolean;
  onSubmit: () => void;
  onBack: () => void;
};

/** Terms that a referrer has to accept. */
export function ReferralApplicationTerms({ accepted, busy, onSubmit, onBack }: Props) {
  const heading = useRef<HTMLHeadingElement>(null);
  // Runs once after mounting, so keyboard and screen reader users start at the new content. The
  // heading can take focus only because of its `tabIndex` of -1.
  useEffect(() => heading.current?.focus(), []);
  const submit = (event: FormEvent) => {
    // Without this the browser would submit the form itself and load a new page.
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
      <TermsBox {...accepted}>{t("By selecting the SUBMIT button")}</TermsBox>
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
