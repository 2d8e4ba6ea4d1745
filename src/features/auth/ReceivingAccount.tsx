import { MdCheckCircle } from "react-icons/md";
import { Select } from "~/controls/fields/Select";
import { TextField } from "~/controls/fields/TextField";
import { longest } from "~/core/fieldRules";
import { type TextKey, t } from "~/core/texts/texts";
import { FieldRule, FormSection } from "./formTexts";
import styles from "./ReceivingAccount.module.css";
import type { Registration } from "./useRegistration";

const kindNames = { bank: "Bank", wallet: "E-wallet" } as const satisfies Record<string, TextKey>;

export function ReceivingAccount({ form: { receiving } }: { form: Registration }) {
  const { kinds, kind, choose, providers, holder, provider, number } = receiving;
  return (
    <>
      <FormSection title="BankIndoHint" />
      <TextField
        {...holder.props}
        label={t("FullNameProfile")}
        name="name"
        autoComplete="name"
        enterKeyHint="next"
        maxLength={longest.accountHolder}
        mark={undefined}
        note={<FieldRule rule="FullNameCondition" />}
      />
      <fieldset className={styles.kinds}>
        <legend className={styles.caption}>{t("transactionType")}</legend>
        {kinds.map((offered) => (
          <label key={offered} className={styles.kind}>
            <input
              type="radio"
              name="account-kind"
              className={styles.radio}
              checked={kind === offered}
              onChange={() => choose(offered)}
            />
            {t(kindNames[offered])}
            {kind === offered && <MdCheckCircle className={styles.check} aria-hidden="true" />}
          </label>
        ))}
      </fieldset>
      <Select
        label={t(kindNames[kind])}
        entries={providers.map(({ name }) => ({ value: name, label: name }))}
        value={provider.value}
        onChange={provider.props.onChange}
        placeholder={t("PleaseSelectBank")}
        error={provider.props.error}
        inputRef={provider.inputRef}
      />
      <TextField
        {...number.props}
        label={t("BankAccountNumberFull")}
        name="account-number"
        keyboard="digits"
        autoComplete="off"
        enterKeyHint="next"
        mark={undefined}
      />
    </>
  );
}
