import { useRef, useState } from "react";
import { useField, useTextField } from "~/controls/fields/useField";
import { type Fault, faultText } from "~/core/fieldRules";
import type { DepositChannel } from "~/money/siteAccount";
import { depositChannels } from "./depositChannels";
import { depositAmountFault, depositFields, referenceFault } from "./depositOrder";
import type { ManualOffer } from "./depositRequests";
import type { ManualDepositState } from "./useManualDeposit";

/** For a field whose value is kept elsewhere. Its fault shows once the player has tried to send the form. */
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

/** What the player fills in, and the checks in the order in which their faults are told. */
export const useManualOrder = (channel: DepositChannel, form: ManualOffer, state: ManualDepositState) => {
  const { account, draft, promotion } = state;
  const { fromAccount } = depositChannels[channel];
  // No `account`: none is chosen, the chosen one is closed, or its details can't be had.
  const siteAccount = useChecked(account ? undefined : "ValidDepositBankError");
  const sender = useField<string | undefined, HTMLButtonElement>(undefined, {
    rule: (id) => (id ? undefined : "Please Select Valid Sender Bank Details"),
    offered: form.senders.map(({ id }) => id),
    onlyOne: true,
    draftKey: `${draft}sender`,
  });
  const amount = useField<number | undefined>(undefined, {
    rule: (typed) => depositAmountFault(typed, account ?? {}),
    draftKey: `${draft}amount`,
  });
  const reference = useTextField({
    rule: (typed) => referenceFault(typed, channel),
    draftKey: `${draft}reference`,
  });
  const terms = useField<boolean>(false, { rule: (accepted) => (accepted ? undefined : "TermsAcceptError") });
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
    fields: (token: string) =>
      depositFields({
        channel,
        account: { id: account?.id ?? "" },
        sender: sender.value,
        amount: amount.value ?? 0,
        reference: reference.value,
        promotion: promotion.promotion,
        receipt,
        token,
      }),
  };
};
