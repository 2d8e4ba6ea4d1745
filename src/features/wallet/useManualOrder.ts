/*
 * Holds the inputs of a manual deposit and turns them into request fields. Values live in field
 * hooks, except the site account and promotion, which come from `state`. The form is expected to
 * go through `checks` before it calls `fields`, which reads the values of the current render.
 */
import { useRef, useState } from "react";
import { useField, useTextField } from "~/controls/fields/useField";
import { type Fault, faultText } from "~/core/fieldRules";
import type { DepositChannel } from "~/money/depositInfo";
import { depositChannels } from "./depositChannels";
import { depositAmountFault, depositFields, referenceFault } from "./depositOrder";
import type { ManualForm } from "./depositRequests";
import type { ManualDepositState } from "./useManualDeposit";

/** A field whose value lies elsewhere: it is told off once the form is sent. */
const useChecked = (fault: Fault | undefined) => {
  const [checked, setChecked] = useState(false);
  return {
    inputRef: useRef<HTMLButtonElement>(null),
    error: checked && faultText(fault),
    // `checked` is never reset, so after the first attempt the error follows `fault` on each
    // render and disappears once the fault is gone.
    findFault: async () => {
      setChecked(true);
      return fault;
    },
  };
};

/** What the player fills in, and the checks in the order in which they are told. */
export const useManualOrder = (channel: DepositChannel, form: ManualForm, state: ManualDepositState) => {
  const { account, accountId, promotion } = state;
  const { fromAccount } = depositChannels[channel];
  const siteAccount = useChecked(accountId ? undefined : "ValidDepositBankError");
  const [first, second] = form.senders;
  // A single sender is the starting value. With none, or with two or more, the field starts empty
  // and the rule refuses it until one is chosen.
  const sender = useField<string | undefined, HTMLButtonElement>(second ? undefined : first?.id, {
    rule: (id) => (id ? undefined : "Please Select Valid Sender Bank Details"),
  });
  const amount = useField<number | undefined>(undefined, {
    rule: (typed) => depositAmountFault(typed, account ?? {}),
  });
  const reference = useTextField({ rule: (typed) => referenceFault(typed, channel) });
  const terms = useField<boolean>(false, { rule: (accepted) => (accepted ? undefined : "TermsAcceptError") });
  // The receipt has no rule and isn't in `checks`, so a deposit can be sent without one.
  const [receipt, setReceipt] = useState<File>();
  return {
    siteAccount,
    sender,
    amount,
    reference,
    terms,
    receipt,
    setReceipt,
    checks: [siteAccount, ...(fromAccount ? [sender] : []), amount, reference, promotion.field, terms],
    // The sender is passed on for each channel, even where `fromAccount` is off and it wasn't
    // checked. The token is the one that came with `form`.
    fields: () =>
      depositFields({
        channel,
        account: { id: account?.id ?? "" },
        sender: sender.value,
        amount: amount.value ?? 0,
        reference: reference.value,
        promotion: promotion.promotion,
        receipt,
        token: form.token,
      }),
  };
};
