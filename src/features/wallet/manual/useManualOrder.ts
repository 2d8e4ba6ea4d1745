import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { useField } from "~/controls/fields/useField";
import { type Fault, faultText } from "~/core/fieldRules";
import type { DepositChannel } from "~/money/depositInfo";
import { depositChannels } from "./depositChannels";
import { type Draft, draftFor, keepDraft } from "./depositDraft";
import { depositAmountFault, depositFields, referenceFault } from "./depositOrder";
import type { ManualOffer } from "./depositRequests";
import type { ManualDepositState } from "./useManualDeposit";

/** A field whose value lies elsewhere: it is told off once the form is sent. */
const useChecked = (fault: Fault | undefined) => {
  const [checked, setChecked] = useState(false);
  return {
    inputRef: useRef<HTMLButtonElement>(null),
    error: checked && faultText(fault),
    findFault: async () => {
      setChecked(true);
      return fault;
    },
  };
};

/** What the player fills in, and the checks in the order in which they are told. */
export const useManualOrder = (channel: DepositChannel, form: ManualOffer, state: ManualDepositState) => {
  const { accountId, account, target, promotion } = state;
  const { fromAccount } = depositChannels[channel];
  // Also while it isn't known whether it can be paid to.
  const siteAccount = useChecked(account ? undefined : "ValidDepositBankError");
  const [draft] = useState(() => draftFor(accountId));
  const [first, second] = form.senders;
  /** Whoever has one account needn't choose it, also when he has only just added it. */
  const only = second ? undefined : first?.id;
  const chosen = form.senders.find(({ id }) => id === draft.sender);
  const sender = useField<string | undefined, HTMLButtonElement>(chosen?.id, {
    rule: (id) => ((id ?? only) ? undefined : "Please Select Valid Sender Bank Details"),
  });
  const senderId = sender.value ?? only;
  const amount = useField<number | undefined>(draft.amount, {
    rule: (typed) => depositAmountFault(typed, account ?? {}),
  });
  const reference = useField<string>(draft.reference ?? "", {
    rule: (typed) => referenceFault(typed, channel),
  });
  const terms = useField<boolean>(false, { rule: (accepted) => (accepted ? undefined : "TermsAcceptError") });
  const [receipt, setReceipt] = useState<File>();
  const typed = useMemo<Draft>(
    () => ({ sender: sender.value, amount: amount.value, reference: reference.value }),
    [sender.value, amount.value, reference.value],
  );
  const keep = useEffectEvent((id: typeof accountId, draft: Draft) => keepDraft(id, { ...draft, target }));
  useEffect(() => keep(accountId, typed), [accountId, typed]);
  return {
    siteAccount,
    sender,
    senderId,
    amount,
    reference,
    terms,
    receipt,
    setReceipt,
    /** So that what was typed is there again when the page is lost. */
    keep: () => keepDraft(accountId, { ...typed, target }),
    forget: () => keepDraft(accountId, {}),
    checks: [siteAccount, ...(fromAccount ? [sender] : []), amount, reference, promotion.field, terms],
    fields: () =>
      depositFields({
        channel,
        account: { id: account?.id ?? "" },
        sender: senderId,
        amount: amount.value ?? 0,
        reference: reference.value,
        promotion: promotion.promotion,
        receipt,
        token: form.token,
      }),
  };
};
