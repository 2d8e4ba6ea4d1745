import type { FormEvent } from "react";
import { clearDrafts } from "~/controls/fields/drafts";
import { useMutationSubmission } from "~/controls/fields/useMutationSubmission";
import type { CheckedField } from "~/controls/fields/useSubmission";
import { showToast } from "~/controls/toast";
import type { AccountChoices } from "~/core/records/accountProvider";
import { t } from "~/core/texts/texts";
import { registerAccount } from "./newAccount";
import { type HolderRule, useAccountHolder, useReceivingAccount } from "./useReceivingAccount";

/** Banks and e-wallets that the site accepts, and the name of the account holder. */
export type AccountOffer = AccountChoices & HolderRule & { holder?: string };

export const hasNoProviders = ({ banks, wallets }: AccountChoices) => !banks?.length && !wallets?.length;

type Options = {
  /** Checks whether the account number is already in use. */
  availability: Parameters<typeof useReceivingAccount>[1];
  /** Whether the form needs the account holder's name. */
  nameRequired?: boolean;
  viaWalletEndpoint?: boolean;
  /** Key prefix of the drafts. They are deleted once the account has been added. */
  draftKey?: string;
  onSent: (added: boolean) => void;
};

/** State, validation and submission of the form for a new account. */
export const useNewAccount = (
  offer: AccountOffer,
  { availability, nameRequired, viaWalletEndpoint, draftKey, onSent }: Options,
) => {
  const account = useReceivingAccount(offer, availability, draftKey);
  const holder = useAccountHolder(offer, offer.holder, draftKey && `${draftKey} holder`);
  const [busy, submit] = useMutationSubmission("account");
  const { provider, number, entered } = account;

  const name: CheckedField = {
    inputRef: holder.inputRef,
    // Shows an error if the name breaks the site's rules. Only an empty name blocks the form, because the back office
    // checks the other rules.
    validate: async () => {
      await holder.validate();
      return holder.value.trim() ? undefined : "enterFullName";
    },
  };
  const toasts = new Map<CheckedField, string>([
    [number, t("AccountNumberValidToast")],
    [provider, t("BankListError")],
    ...(nameRequired ? ([[name, t("enterFullName")]] as const) : []),
  ]);

  const send = (event: FormEvent) => {
    event.preventDefault();
    const register = () =>
      registerAccount(
        { ...entered, holder: holder.value.trim() },
        {
          viaWalletEndpoint,
          onSent: (added) => {
            if (added && draftKey) clearDrafts(draftKey);
            onSent(added);
          },
        },
      );
    void submit([...toasts.keys()], register, (field) => showToast(toasts.get(field) ?? ""));
  };
  return { account, holder, busy, send };
};
