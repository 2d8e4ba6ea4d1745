/*
 * Shows the withdrawal page and sends the withdrawal. The screen component loads the form and owns
 * the chosen wallet, while the inner form holds the other input through `useWithdrawal` and is
 * remounted after a submission. On submit, the checks of the chosen method run first, then the
 * request, and its outcome decides what is reset. Form and balances are fetched again afterwards,
 * and input is blocked while a submission or a form refetch is running.
 */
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
import { useIsMoneyPending } from "~/controls/useSiteMutation";
import { errorText } from "~/core/fieldRules";
import { type TextKey, t } from "~/core/texts/texts";
import { AddAccountButton } from "~/money/AddAccountButton";
import { formatRegisteredAccount } from "~/money/accountLabel";
import { useBalance, useReferralBalance } from "~/money/balance";
import { ReceivingAccount } from "~/money/ReceivingAccount";
import { refreshMoney } from "~/money/refreshMoney";
import { showOutcome } from "~/money/showOutcome";
import { AmountLimits } from "../AmountLimits";
import { PaymentPendingMessage } from "../LoadingOverlay";
import { MoneyForm } from "../MoneyForm";
import { MoneyNotice } from "../MoneyNotice";
import { CryptoWalletFields } from "./CryptoWalletFields";
import { SourceWallets } from "./SourceWallets";
import { useWithdrawal } from "./useWithdrawal";
import styles from "./WithdrawScreen.module.css";
import { type Destination, type SourceWallet, sendWithdrawal } from "./withdrawal";
import { refetchWithdrawForm, useWithdrawForm, type WithdrawForm } from "./withdrawForm";

const methodNames = {
  existing: "registed",
  new: "newBank",
  crypto: "Crypto Currency",
} as const satisfies Record<Destination["to"], TextKey>;

export function WithdrawScreen() {
  const form = useWithdrawForm();
  // Kept outside `Form`, so that the selection can outlive the remount after a submission.
  const [wallet, setWallet] = useDraftState<SourceWallet>("game", "withdrawal wallet");
  useDraftExpiry("withdrawal");
  // Serves only as the key of `Form`: going from 0 to 1 makes React discard the old instance along
  // with its field state.
  const [submissionCount, setSubmissionCount] = useState(0);
  const moneyPending = useIsMoneyPending();
  // Applies when the player returns while a money request is running and no form is cached. With a
  // loaded form the page stays visible, so that its own submission doesn't replace it.
  if (moneyPending && !form.data) return <PaymentPendingMessage />;
  return (
    <div className={styles.page}>
      <QueryContent query={form}>
        {(data) => (
          // Hidden after a failed refetch, because a new account may be missing. The form stays mounted to keep its
          // input.
          <div hidden={form.isError}>
            <Form
              // A new key resets the form after each submitted withdrawal. After adding an account, the form keeps its
              // input.
              key={submissionCount}
              form={data}
              refetching={form.isFetching}
              wallet={wallet}
              onWallet={setWallet}
              onSubmitted={() => setSubmissionCount(submissionCount + 1)}
            />
          </div>
        )}
      </QueryContent>
    </div>
  );
}

type Props = {
  form: WithdrawForm;
  /**
   * True during background refetches too. The form is blocked meanwhile, because its token and
   * accounts may be about to change.
   */
  refetching: boolean;
  wallet: SourceWallet;
  onWallet: (wallet: SourceWallet) => void;
  /** Called after the request, unless its outcome is "unsent". */
  onSubmitted: () => void;
};

function Form({ form, refetching, wallet, onWallet, onSubmitted }: Props) {
  const balances = { game: useBalance(), referral: useReferralBalance() };
  // A query can keep its last data after a failed refetch. That balance may be outdated, so it is
  // passed on as `undefined` and doesn't limit the amount.
  const { data, isError } = balances[wallet];
  const withdrawal = useWithdrawal(form, wallet, isError ? undefined : data);
  const { to, knownAccount } = withdrawal;
  const [busy, submit] = useMutationSubmission("withdrawal");

  // Sends the request and cleans up afterwards. The order matters: drafts are cleared before
  // `onSubmitted` remounts the form, because the new instance would otherwise start with the old
  // input.
  const send = async () => {
    const result = await sendWithdrawal(withdrawal.buildRequestFields());
    if (!result) return;
    void showOutcome({ ...result, message: result.message ?? "withdrawalSent" }, "History");
    // Nothing has reached the back office, so the input and the form remain usable for another
    // attempt.
    if (result.outcome === "unsent") return;
    // Runs for refused and unknown outcomes as well, since the balance may have changed. Neither
    // refetch is awaited; the form stays blocked through `refetching` until the new one has
    // arrived.
    void refetchWithdrawForm();
    void refreshMoney();
    clearDrafts("withdrawal");
    // Selects the same wallet again for another attempt, because `clearDrafts` has reset it.
    if (result.outcome !== "accepted") onWallet(wallet);
    onSubmitted();
  };

  const withdraw = (event: FormEvent) => {
    event.preventDefault();
    // `send` runs only if the checks pass. Otherwise the callback receives the error that stopped
    // the submission.
    void submit(withdrawal.checks, send, (_, error) => {
      // Shows no toast for a missing amount, because the field itself shows the error.
      if (error !== "ValidWithdrawAmountError") showToast(errorText(error) ?? "");
    });
  };

  // While `promotionRunning` is set, a message replaces the amount field and the button is
  // disabled. For a registered account, an empty list leads to a button for adding one instead of
  // a select without entries.
  return (
    <MoneyForm className={styles.form} onSubmit={withdraw} blocked={busy || refetching}>
      <SourceWallets balances={balances} value={wallet} onChange={onWallet} />
      {form.promotionRunning ? (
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
        className={styles.methods}
        label={t("Banktype")}
        labelShown
        options={withdrawal.methods.map((method) => [method, t(methodNames[method])])}
        value={to}
        onChange={withdrawal.chooseMethod}
      />
      {to === "existing" && form.accounts.length === 0 && <AddAccountButton />}
      {to === "existing" && form.accounts.length > 0 && (
        <Select
          {...knownAccount.props}
          label={t("BankTranscationName")}
          placeholder={t("PleaseSelectBank")}
          entries={form.accounts.map((account) => ({
            value: account.id,
            label: formatRegisteredAccount(account),
          }))}
        />
      )}
      {to === "new" && <ReceivingAccount account={withdrawal.newAccount} />}
      {to === "crypto" && <CryptoWalletFields wallet={withdrawal.cryptoWallet} />}
      {form.fullName && (
        <FieldFrame label={t("FullNameMandatory")}>
          {({ id }) => (
            <output id={id} className={styles.name}>
              {form.fullName}
            </output>
          )}
        </FieldFrame>
      )}
      <Button type="submit" className={styles.withdraw} busy={busy} disabled={form.promotionRunning}>
        {t("withdraw")}
      </Button>
      <MoneyNotice html={form.notice} />
    </MoneyForm>
  );
}
