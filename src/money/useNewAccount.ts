import type { FormEvent } from "react";
import { forgetEntries } from "~/controls/fields/drafts";
import { useHeldSubmission } from "~/controls/fields/useHeldSubmission";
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
  free: Parameters<typeof useReceivingAccount>[1];
  /** Without it the site takes the name that it knows. */
  nameNeeded?: boolean;
  byWalletDoor?: boolean;
  /** What is entered is kept under names that begin so, until the account has been added. */
  keptAs?: string;
  onSent: (added: boolean) => void;
};

/** The form for an account that is new to the site: fields, checks and sending. Whoever shows it only lays it out. */
export const useNewAccount = (
  offer: AccountOffer,
  { free, nameNeeded, byWalletDoor, keptAs, onSent }: Options,
) => {
  const account = useReceivingAccount(offer, free, keptAs);
  const holder = useAccountHolder(offer, offer.holder, keptAs && `${keptAs} holder`);
  const [busy, submit] = useHeldSubmission("account");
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
          byWalletDoor,
          onSent: (added) => {
            if (added && keptAs) forgetEntries(keptAs);
            onSent(added);
          },
        },
      );
    void submit([...toasts.keys()], register, (field) => showToast(toasts.get(field) ?? ""));
  };
  return { account, holder, busy, send };
};
