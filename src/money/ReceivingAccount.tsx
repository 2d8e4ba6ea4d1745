/*
 * Renders the fields for an account that will receive money, and separately the one for its
 * holder. The components keep no state: values and handlers come from the caller, for
 * `ReceivingAccount` as the form object of `useReceivingAccount`.
 */
import { RadioGroup } from "~/controls/fields/RadioGroup";
import { Select } from "~/controls/fields/Select";
import { TextField, type TextFieldProps } from "~/controls/fields/TextField";
import { maxLength } from "~/core/fieldRules";
import { type TextKey, t } from "~/core/texts/texts";
import type { ReceivingAccountForm } from "./useReceivingAccount";

const kindNames = { bank: "Bank", wallet: "E-wallet" } as const satisfies Record<string, TextKey>;

/**
 * The caller's props come after the defaults and replace them, as `enterKeyHint="done"` does in
 * the dialog for adding an account. `mark` comes last, so a caller can't set it.
 */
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
  /**
   * Set this if another field follows, so that the Enter key of the number field offers the next
   * field instead of finishing.
   */
  hasNextField?: boolean;
};

/** Fields for the account that will receive money: bank or e-wallet, its name and the account number. */
export function ReceivingAccount({ account, hasNextField = false }: Props) {
  // A provider is identified by its name, which serves as both value and label, so names must be
  // unique within a kind.
  const { kinds, kind, chooseKind, providers, provider, number } = account;
  return (
    <>
      <RadioGroup
        label={t("transactionType")}
        labelShown
        options={kinds.map((offered) => [offered, t(kindNames[offered])])}
        value={kind}
        onChange={chooseKind}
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
        enterKeyHint={hasNextField ? "next" : "done"}
        mark={undefined}
      />
    </>
  );
}
