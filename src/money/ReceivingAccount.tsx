import { RadioGroup } from "~/controls/fields/RadioGroup";
import { Select } from "~/controls/fields/Select";
import { TextField, type TextFieldProps } from "~/controls/fields/TextField";
import { maxLength } from "~/core/fieldRules";
import { type TextKey, t } from "~/core/texts/texts";
import type { ReceivingAccountForm } from "./useReceivingAccount";

const kindNames = { bank: "Bank", wallet: "E-wallet" } as const satisfies Record<string, TextKey>;

export function AccountHolderField(field: TextFieldProps) {
  return (
    <TextField
      label={t("FullNameProfile")}
      name="name"
      autoComplete="name"
      enterKeyHint="next"
      maxLength={maxLength.accountHolder}
      note={t("FullNameCondition")}
      {...field}
      mark={undefined}
    />
  );
}

type Props = {
  account: ReceivingAccountForm;
  /** Another field follows. */
  followed?: boolean;
};

/** Bank or e-wallet, which one, and the number there. */
export function ReceivingAccount({ account, followed = false }: Props) {
  const { kinds, kind, choose, providers, provider, number } = account;
  return (
    <>
      <RadioGroup
        label={t("transactionType")}
        labelShown
        options={kinds.map((offered) => [offered, t(kindNames[offered])])}
        value={kind}
        onChange={choose}
      />
      <Select
        {...provider.props}
        label={t(kindNames[kind])}
        entries={providers.map(({ name }) => ({ value: name, label: name }))}
        placeholder={t("PleaseSelectBank")}
      />
      <TextField
        {...number.props}
        label={t("BankAccountNumberFull")}
        name="account-number"
        keyboard="digits"
        autoComplete="off"
        enterKeyHint={followed ? "next" : "done"}
        mark={undefined}
      />
    </>
  );
}
