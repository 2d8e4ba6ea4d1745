import type { FormEvent } from "react";
import { clearDrafts } from "~/controls/fields/drafts";
import { useMutationSubmission } from "~/controls/fields/useMutationSubmission";
import type { CheckedField } from "~/controls/fields/useSubmission";
import { showToast } from "~/controls/toast";
import type { AccountChoices } from "~/core/records/accountProvider";
import { t } from "~/core/texts/texts";
import { registerAccount } from "./newAccount";
import { type HolderRule, useAccountHolder, useReceivingAccount } from "./useReceivingAccount";

/** What the site takes, and whose account it is to be. */
export type AccountOffer = AccountChoices & HolderRule & { holder?: string };

export const offersNoAccount = ({ banks, wallets }: AccountChoices) => !banks?.length && !wallets?.length;

type Options = {
  /** As `useReceivingAccount` asks whether a number is free. */
  availability: Parameters<typeof useReceivingAccount>[1];
  /** Without it the site takes the name that it knows. */
  nameNeeded?: boolean;
  viaWalletEndpoint?: boolean;
  /** What is entered is kept under names that begin so, until the account has been added. */
  draftKey?: string;
  onSent: (added: boolean) => void;
};

/** The form for an account that is new to the site: fields, checks and sending. Whoever shows it only lays it out. */
export const useNewAccount = (
  offer: AccountOffer,
  { availability, nameNeeded, viaWalletEndpoint, draftKey, onSent }: Options,
) => {
  const account = useReceivingAccount(offer, availability, draftKey);
  const holder = useAccountHolder(offer, offer.holder, draftKey && `${draftKey} holder`);
  const [busy, submit] = useMutationSubmission("account");
  const { provider, number, entered } = account;

  const name: CheckedField = {
    inputRef: holder.inputRef,
    // What the site says of names is advice: it decides once it has the account.
    findFault: async () => {
      await holder.findFault();
      return holder.value.trim() ? undefined : "enterFullName";
    },
  };
  const toasts = new Map<CheckedField, string>([
    [number, t("AccountNumberValidToast")],
    [provider, t("BankListError")],
    ...(nameNeeded ? ([[name, t("enterFullName")]] as const) : []),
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
