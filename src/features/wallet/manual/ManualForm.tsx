/*
 * Renders the form for a manual deposit and sends it. The channel's settings decide which inputs
 * appear, `state` supplies the chosen account, its details and the promotions, and
 * `useManualDepositFields` supplies the typed fields with their checks. Submitting goes through
 * `deposit` to `send`, which fetches a token, posts the fields and shows the outcome. Unless the
 * request was never sent, `send` then clears the drafts, refreshes the money and closes the form
 * if it is still open.
 */
import { type FormEvent, useRef } from "react";
import { MdCheckCircle } from "react-icons/md";
import { Button } from "~/controls/Button";
import { AmountInput } from "~/controls/fields/AmountInput";
import { clearDrafts } from "~/controls/fields/drafts";
import { Select } from "~/controls/fields/Select";
import { TextField } from "~/controls/fields/TextField";
import { useMutationSubmission } from "~/controls/fields/useMutationSubmission";
import { useBackKey } from "~/controls/layers";
import { QueryContent } from "~/controls/QueryContent";
import { showToast } from "~/controls/toast";
import { useSingleTask } from "~/controls/useSingleTask";
import { formatAmount, siteCurrency } from "~/core/amounts";
import { requestMultipart } from "~/core/api/client";
import { byStatus, resolveOutcome } from "~/core/api/outcome";
import { errorText } from "~/core/fieldRules";
import { goToPageKey } from "~/core/goToPageKey";
import { t } from "~/core/texts/texts";
import { AddAccountButton } from "~/money/AddAccountButton";
import { openAddAccount } from "~/money/AddAccountDialog";
import { formatSenderAccount, formatSiteAccount } from "~/money/accountLabel";
import { refreshMoney } from "~/money/refreshMoney";
import { showOutcome } from "~/money/showOutcome";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";
import { AmountLimits } from "../AmountLimits";
import { DepositTerms } from "../DepositTerms";
import { MoneyForm } from "../MoneyForm";
import { PromotionChoice } from "../PromotionChoice";
import { depositChannels } from "./depositChannels";
import { extractKnownRefusal, maxReferenceLength, referenceWarning } from "./depositOrder";
import type { ManualOffer } from "./depositRequests";
import styles from "./ManualForm.module.css";
import { ReceiptField } from "./ReceiptField";
import { SiteAccountPanel } from "./SiteAccountPanel";
import type { ManualDepositState } from "./useManualDeposit";
import { useManualDepositFields } from "./useManualDepositFields";

type Props = {
  channel: DepositChannel;
  /** All accounts of the site for this channel. */
  accounts: AccountOption[];
  form: ManualOffer;
  state: ManualDepositState;
  onBack: () => void;
};

/** Form for reporting a transfer to the site's account. The player may send the form before or after the transfer. */
export function ManualForm({ channel, accounts, form, state, onBack }: Props) {
  // Of the five channels only `bank` sets `needsSender`, so the others have no choice of sender
  // account. In this component `referenceRequired` only adds the asterisk to the label.
  const { name, needsSender, referenceRequired } = depositChannels[channel];
  const { account, details, promotion } = state;
  const fields = useManualDepositFields(channel, form, state);
  // The select for the site's account is split: its value and change handler come from `state`,
  // while `siteAccount` contributes the error and the ref.
  const { siteAccount, sender, amount, reference, terms } = fields;
  // Also tells `send` whether the form is still mounted, because React sets the ref to null on
  // unmounting.
  const element = useRef<HTMLFormElement>(null);
  // Leaving on purpose discards what was typed. A page that is merely reloaded doesn't run this,
  // so its drafts aren't cleared here.
  const leave = () => {
    clearDrafts(state.draftKey);
    onBack();
  };
  // The back key has to do the same as the Back button, or drafts would survive one way of leaving
  // and not the other.
  useBackKey(true, leave);
  const [busy, submit] = useMutationSubmission("deposit");
  // Created here and passed down to `ReceiptField`, because its first item, the busy flag, also
  // disables the Deposit button.
  const picker = useSingleTask();

  const send = async () => {
    // Used only for the success message. The request takes its amount from `fields`, so the
    // fallback to 0 never reaches the server.
    const paid = amount.value ?? 0;
    // The token is awaited inside this function, so a failure to fetch it reaches `resolveOutcome`
    // through the same promise as a failure of the post itself.
    const request = async () =>
      requestMultipart("deposits_store", fields.buildRequestFields(await state.fetchToken()));
    const result = await resolveOutcome(request(), {
      // Validation errors mean a refusal, even if the response also has a success flag.
      accepts: (response, status) => response.errors.length === 0 && byStatus(response, status),
      refusedMessage: "PaymentDepositError",
    });
    // Without a result there is nothing to report, and the form stays open with its drafts.
    if (!result) return;
    const { outcome, message = "" } = result;
    const successMessage = t("Successfully deposit {amount}", {
      amount: `${siteCurrency()} ${formatAmount(paid)}`,
    });
    // Not awaited, so the steps below don't wait for the player to close the message. The server's
    // own text is passed through `extractKnownRefusal` for every outcome other than `accepted`.
    // The second argument names the page that an unknown outcome leads to.
    void showOutcome(
      { ...result, message: outcome === "accepted" ? successMessage : extractKnownRefusal(message) },
      outcome === "unknown" ? "Transfer" : undefined,
    );
    // Nothing has reached the site, so the form and its drafts stay for another attempt. Any other
    // outcome, a refusal included, goes on and closes the form.
    if (outcome === "unsent") return;
    // Comes before the check for unmounting, so the drafts go even if the player has already left.
    // Otherwise a deposit that was sent could be filled in again.
    clearDrafts(state.draftKey);
    void refreshMoney();
    // If the player has left this form in the meantime, no other page opens.
    if (!element.current) return;
    onBack();
    // With an unknown outcome the deposit may or may not have arrived, so the player is taken to
    // the page that `showOutcome` was given above.
    if (outcome === "unknown") goToPageKey("Transfer");
  };

  // Without `preventDefault` the browser would submit the form itself and load a new page.
  const deposit = (event: FormEvent) => {
    event.preventDefault();
    void submit(fields.checks, send, (_, error) => showToast(errorText(error) ?? ""));
  };

  // Deposit is disabled while a receipt is being picked, a promotion is being checked or the
  // account details are being fetched, so a form isn't sent with a half-loaded receipt or with
  // limits that are about to change. Until `account` is known, the amount input has neither limits
  // nor a note. For the reference number, an error of the field takes precedence over the text of
  // `referenceWarning`.
  return (
    <MoneyForm ref={element} className={styles.form} onSubmit={deposit} blocked={busy}>
      <h2 className={styles.method}>
        <MdCheckCircle aria-hidden="true" /> <span>{t(name)}</span>
        {channel === "bank" && <small>{t("manualApprove")}</small>}
      </h2>
      {needsSender && (
        <div className={styles.sender}>
          <Select
            {...sender.props}
            label={t("senderBank")}
            note={t("amountHint")}
            placeholder={t("PleaseSelectBank")}
            entries={form.senders.map((own) => ({ value: own.id, label: formatSenderAccount(own) }))}
          />
          {form.senders.length === 0 ? (
            <AddAccountButton />
          ) : (
            form.mayAddAccount && (
              <Button className={`readable ${styles.add}`} onClick={() => openAddAccount()}>
                {t("+ Add")}
              </Button>
            )
          )}
        </div>
      )}
      <Select
        label={t("payTo")}
        placeholder={t("PleaseSelectBank")}
        entries={accounts.map((one) => ({ value: one.id, label: formatSiteAccount(one) }))}
        value={state.accountId}
        onChange={state.chooseAccount}
        error={siteAccount.error}
        inputRef={siteAccount.inputRef}
      />
      {state.accountId && (
        <QueryContent query={details}>
          {() =>
            account && (
              <SiteAccountPanel channel={channel} account={account} refetching={details.isFetching} />
            )
          }
        </QueryContent>
      )}
      <PromotionChoice
        state={promotion}
        offered={state.promotions}
        loading={state.promotionsLoading}
        allowed={form.promotionsAllowed}
        running={form.promotionRunning}
      />
      <AmountInput
        {...amount.props}
        // Shows the currency, because players who send crypto might enter the number of coins.
        label={channel === "crypto" ? `${t("DepositAmount")} (${siteCurrency()})` : t("DepositAmount")}
        hint="0"
        enterKeyHint="done"
        min={account?.min}
        max={account?.max}
        note={account && <AmountLimits min={account.min} max={account.max} />}
      />
      <TextField
        {...reference.props}
        label={`${t("ReferenceNumber")}${referenceRequired ? " *" : ""}`}
        hint={t("ReferenceNumber1")}
        maxLength={maxReferenceLength}
        autoComplete="off"
        enterKeyHint="done"
        mark={undefined}
        error={reference.props.error || errorText(referenceWarning(reference.value))}
      />
      <ReceiptField value={fields.receipt} onChange={fields.setReceipt} picker={picker} />
      <DepositTerms {...terms.props}>{t("agreeTerm")}</DepositTerms>
      <div className={styles.buttons}>
        <Button className={styles.back} onClick={leave}>
          {t("Back")}
        </Button>
        <Button
          type="submit"
          className={styles.deposit}
          busy={busy}
          disabled={picker[0] || promotion.checking || details.isFetching}
        >
          {t("Deposit")}
        </Button>
      </div>
    </MoneyForm>
  );
}
