import { useRef, useState } from "react";
import { useField, useTextField } from "~/controls/fields/useField";
import { errorText, type ValidationError } from "~/core/fieldRules";
import type { DepositChannel } from "~/money/siteAccount";
import { depositChannels } from "./depositChannels";
import { buildDepositFields, depositAmountError, referenceError } from "./depositOrder";
import type { ManualOffer } from "./depositRequests";
import type { ManualDepositState } from "./useManualDeposit";

/** Validates a field whose value is stored elsewhere. Its error is shown once the player has tried to send the form. */
const useValidation = (error: ValidationError | undefined) => {
  const [checked, setChecked] = useState(false);
  return {
    inputRef: useRef<HTMLButtonElement>(null),
    error: checked && errorText(error),
    validate: async () => {
      setChecked(true);
      return error;
    },
  };
};

/** Fields of the form. `checks` lists the fields to validate, in the order in which errors are reported. */
export const useManualDepositFields = (
  channel: DepositChannel,
  form: ManualOffer,
  state: ManualDepositState,
) => {
  const { account, draftKey, promotion } = state;
  const { needsSender } = depositChannels[channel];
  // `account` is missing if none is chosen, if it is closed or offline, or if its details haven't loaded.
  const siteAccount = useValidation(account ? undefined : "ValidDepositBankError");
  const sender = useField<string | undefined, HTMLButtonElement>(undefined, {
    rule: (id) => (id ? undefined : "Please Select Valid Sender Bank Details"),
    offered: form.senders.map(({ id }) => id),
    preselectSingle: true,
    draftKey: `${draftKey}sender`,
  });
  const amount = useField<number | undefined>(undefined, {
    rule: (typed) => depositAmountError(typed, account ?? {}),
    draftKey: `${draftKey}amount`,
  });
  const reference = useTextField({
    rule: (typed) => referenceError(typed, channel),
    draftKey: `${draftKey}reference`,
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
    checks: [siteAccount, ...(needsSender ? [sender] : []), amount, reference, promotion.field, terms],
    buildRequestFields: (token: string) =>
      buildDepositFields({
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
