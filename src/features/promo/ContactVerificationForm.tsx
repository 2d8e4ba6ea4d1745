/*
 * Asks for a mobile number or an e-mail address, requests a code for it and verifies the typed
 * code. The state lives in the `check` object from the parent, so this component chooses the
 * fields and forwards events to it. There are two separate actions: Enter in the contact field or
 * the send button requests a code, while submitting the form verifies it.
 */
import type { FormEvent, KeyboardEvent } from "react";
import { Button } from "~/controls/Button";
import { EmailField, MobileNumberField } from "~/controls/fields/accountFields";
import { CodeField } from "~/controls/fields/CodeField";
import { CountryCode } from "~/controls/fields/CountryCode";
import { RadioGroup } from "~/controls/fields/RadioGroup";
import { isEnter } from "~/controls/fields/useComposition";
import type { Country } from "~/core/records/commonViewData";
import { localised, t } from "~/core/texts/texts";
import styles from "./ReferralApplicationPage.module.css";
import type { ContactCheck } from "./useContactCheck";

/**
 * The values are text keys, which go through `t` before they appear as radio options.
 */
const labels = { mobile: "Cellphone", email: "EmailAddress" } as const;

type Props = { check: ContactCheck; countries: Country[]; playerName: string };

/** Verifies a mobile number or an e-mail address with a code. */
export function ContactVerificationForm({ check, countries, playerName }: Props) {
  const { type, status, sending, checking } = check;
  // Either request makes the whole form inert, so the contact can't be edited while its code is
  // being sent or checked. Each button still gets its own flag, so it is marked busy only for its
  // own request.
  const busy = sending || checking;

  const submit = (event: FormEvent) => {
    event.preventDefault();
    // The name is passed along from the parent, because its field belongs to another form there.
    void check.verify(playerName);
  };
  // Enter requests a code here instead of submitting the form, because there is no code to verify yet.
  const requestCodeOnEnter = (event: KeyboardEvent) => {
    // Other keys return here, before `preventDefault` could cancel normal typing.
    if (!isEnter(event)) return;
    event.preventDefault();
    void check.requestCode();
  };

  return (
    <form className={styles.form} onSubmit={submit} noValidate inert={busy}>
      {check.methods.length > 1 && (
        <RadioGroup
          label={t("Verification")}
          options={check.methods.map((method) => [method, t(labels[method])])}
          value={type}
          onChange={check.setType}
        />
      )}
      {type === "email" ? (
        <EmailField {...check.email} enterKeyHint="send" onKeyDown={requestCodeOnEnter} />
      ) : (
        <MobileNumberField
          {...check.mobile}
          before={<CountryCode countries={countries} value={check.country} onChange={check.setCountry} />}
          enterKeyHint="send"
          onKeyDown={requestCodeOnEnter}
        />
      )}
      <Button className={styles.sendCode} busy={sending} onClick={check.requestCode}>
        {t("Send OTP")}
      </Button>
      <CodeField
        label={check.prefix ? t("Code with prefix - {prefix}", { prefix: check.prefix }) : t("OTP")}
        value={check.code}
        onChange={check.setCode}
        takesFocus={status?.expectsCode}
        disabled={busy}
        note={!check.verified.value && t("OTP code not verified")}
        error={check.verified.props.error}
      />
      <Button type="submit" className={styles.verify} busy={checking}>
        {t("Verify")}
      </Button>
      {status && (
        <p className={`readable ${status.success ? styles.success : styles.error}`} role="status">
          {localised(status.message)}
        </p>
      )}
    </form>
  );
}
