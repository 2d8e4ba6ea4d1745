import { type FormEvent, useState } from "react";
import { Button } from "~/controls/Button";
import { AmountInput } from "~/controls/fields/AmountInput";
import { clearDrafts, useDraftExpiry } from "~/controls/fields/drafts";
import { FieldFrame } from "~/controls/fields/FieldFrame";
import { RadioGroup } from "~/controls/fields/RadioGroup";
import { Select } from "~/controls/fields/Select";
import { useDraftState } from "~/controls/fields/useField";
import { useMutationSubmission } from "~/controls/fields/useMutationSubmission";
import { QueryContent } from "~/controls/QueryContent";
import { showToast } from "~/controls/toast";
import { faultText } from "~/core/fieldRules";
import { type TextKey, t } from "~/core/texts/texts";
import { AddBankNotice } from "~/money/AddBankNotice";
import { registeredAccountLabel } from "~/money/accountLabel";
import { useBalance, useReferralBalance } from "~/money/balance";
import { ReceivingAccount } from "~/money/ReceivingAccount";
import { refreshMoney } from "~/money/refreshMoney";
import { tellOutcome } from "~/money/tellOutcome";
import { AmountLimits } from "../AmountLimits";
import { StillSending } from "../LoadingOverlay";
import { MoneyForm } from "../MoneyForm";
import { MoneyNotice } from "../MoneyNotice";
import { useIsMoneyPending } from "../useIsMoneyPending";
import { CryptoWallet } from "./CryptoWallet";
import { SourceWallets } from "./SourceWallets";
import { useWithdrawal } from "./useWithdrawal";
import styles from "./WithdrawScreen.module.css";
import { type Destination, type SourceWallet, sendWithdrawal } from "./withdrawal";
import { renewWithdrawForm, useWithdrawForm, type WithdrawForm } from "./withdrawForm";

const wayNames = {
  existing: "registed",
  new: "newBank",
  crypto: "Crypto Currency",
} as const satisfies Record<Destination["to"], TextKey>;

/** Takes money out of the site. */
export function WithdrawScreen() {
  const form = useWithdrawForm();
  const [wallet, setWallet] = useDraftState<SourceWallet>("game", "withdrawal wallet");
  useDraftExpiry("withdrawal");
  const [answers, setAnswers] = useState(0);
  const underWay = useIsMoneyPending();
  if (underWay && !form.data) return <StillSending />;
  return (
    <div className={styles.page}>
      <QueryContent query={form}>
        {(data) => (
          // The old form may lack the account that has just been added: so it hides, and what was typed waits.
          <div hidden={form.isError}>
            <Form
              // A new key empties the form after each withdrawal. When an account has been added, it stays filled.
              key={answers}
              form={data}
              renewing={form.isFetching}
              wallet={wallet}
              onWallet={setWallet}
              onAnswered={() => setAnswers(answers + 1)}
            />
          </div>
        )}
      </QueryContent>
    </div>
  );
}

type Props = {
  form: WithdrawForm;
  renewing: boolean;
  wallet: SourceWallet;
  onWallet: (wallet: SourceWallet) => void;
  /** The site has taken or refused it. */
  onAnswered: () => void;
};

function Form({ form, renewing, wallet, onWallet, onAnswered }: Props) {
  const balances = { game: useBalance(), referral: useReferralBalance() };
  const { data, isError } = balances[wallet];
  const withdrawal = useWithdrawal(form, wallet, isError ? undefined : data);
  const { to, known } = withdrawal;
  const [busy, submit] = useMutationSubmission("withdrawal");

  const send = async () => {
    const answer = await sendWithdrawal(withdrawal.fields());
    if (!answer) return;
    void tellOutcome({ ...answer, message: answer.message ?? "withdrawalSent" }, "History");
    if (answer.outcome === "unsent") return;
    void renewWithdrawForm();
    void refreshMoney();
    clearDrafts("withdrawal");
    // After a refusal another try draws on the same wallet.
    if (answer.outcome !== "accepted") onWallet(wallet);
    onAnswered();
  };

  const withdraw = (event: FormEvent) => {
    event.preventDefault();
    void submit(withdrawal.checks, send, (_, fault) => {
      // The field itself tells that the amount is missing.
      if (fault !== "ValidWithdrawAmountError") showToast(faultText(fault) ?? "");
    });
  };

  return (
    <MoneyForm className={styles.form} onSubmit={withdraw} held={busy || renewing}>
      <SourceWallets balances={balances} value={wallet} onChange={onWallet} />
      {form.promotionRuns ? (
        <p className={styles.blocked}>{t("WithdrawalPromoError")}</p>
      ) : (
        <AmountInput
          {...withdrawal.amount}
          label={t("Amount")}
          hint="0"
          min={form.min}
          max={form.max}
          enterKeyHint="done"
          note={<AmountLimits min={form.min} max={form.max} />}
        />
      )}
      <RadioGroup
        className={styles.ways}
        label={t("Banktype")}
        labelShown
        options={withdrawal.ways.map((way) => [way, t(wayNames[way])])}
        value={to}
        onChange={withdrawal.choose}
      />
      {to === "existing" && form.accounts.length === 0 && <AddBankNotice />}
      {to === "existing" && form.accounts.length > 0 && (
        <Select
          {...known.props}
          label={t("BankTranscationName")}
          placeholder={t("PleaseSelectBank")}
          entries={form.accounts.map((account) => ({
            value: account.id,
            label: registeredAccountLabel(account),
          }))}
        />
      )}
      {to === "new" && <ReceivingAccount account={withdrawal.fresh} />}
      {to === "crypto" && <CryptoWallet wallet={withdrawal.cryptoWallet} />}
      {form.fullName && (
        <FieldFrame label={t("FullNameMandatory")}>
          {({ id }) => (
            <output id={id} className={styles.name}>
              {form.fullName}
            </output>
          )}
        </FieldFrame>
      )}
      <Button type="submit" className={styles.withdraw} busy={busy} disabled={form.promotionRuns}>
        {t("withdraw")}
      </Button>
      <MoneyNotice html={form.notice} />
    </MoneyForm>
  );
}
