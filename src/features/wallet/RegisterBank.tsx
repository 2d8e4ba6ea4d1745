import { useQuery } from "@tanstack/react-query";
import type { FormEvent } from "react";
import { MdInfoOutline } from "react-icons/md";
import { Button } from "~/controls/Button";
import { useHeldSubmission } from "~/controls/fields/useHeldSubmission";
import { Loaded } from "~/controls/Loaded";
import { showToast } from "~/controls/toast";
import { ask } from "~/core/api/ask";
import { freeAccountNumber } from "~/core/availability";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { type AccountChoices, readBanks, readWallets } from "~/core/records/accountProvider";
import { type FieldRequirement, readFieldRequirement } from "~/core/records/fieldRequirement";
import { flag, object, text } from "~/core/records/read";
import { t } from "~/core/texts/texts";
import { registerAccount } from "~/money/newAccount";
import { AccountHolderField, ReceivingAccount } from "~/money/ReceivingAccount";
import { useAccountHolder, useReceivingAccount } from "~/money/useReceivingAccount";
import { MoneyForm } from "./MoneyForm";
import styles from "./RegisterBank.module.css";

type Offer = AccountChoices & {
  holder?: string;
  holderPattern?: string;
  holderRequirement?: FieldRequirement;
};

const readOffer = (value: unknown): Offer | undefined => {
  const data = object(value);
  return (
    data && {
      banks: flag(data.is_user_allow_bank) ? readBanks(data.agent_banks) : undefined,
      wallets: flag(data.is_user_allow_e_wallet) ? readWallets(data.new_fund_banks_list) : undefined,
      holder: text(data.fullName),
      holderPattern: text(data.accname_regex),
      holderRequirement: readFieldRequirement(data.accname_requirement),
    }
  );
};

/** Stands before deposits and withdrawals until the site knows an account of the player's. */
export function RegisterBank() {
  const offer = useQuery({
    queryKey: ["register-acc"],
    queryFn: () => ask("register-acc", readOffer),
    gcTime: 0,
  });
  return (
    <div className={styles.page}>
      <p className={styles.notice}>
        <MdInfoOutline className={styles.icon} aria-hidden="true" />
        <span>
          {t("Tiada Bank/Akun Info! Silakan lengkapi informasi di bawah sebelum membuat Deposit/Withdraw")}
        </span>
      </p>
      <h1 className={styles.title}>{t("BankIndoHint")}</h1>
      <Loaded
        query={offer}
        isEmpty={({ banks, wallets }) => !banks?.length && !wallets?.length}
        empty={t("No account can be added at the moment")}
      >
        {(choices) => (
          <div>
            <Form offer={choices} />
          </div>
        )}
      </Loaded>
    </div>
  );
}

const toasts = ["AccountNumberValidToast", "BankListError", "enterFullName"] as const;

function Form({ offer }: { offer: Offer }) {
  const holder = useAccountHolder(offer, offer.holder);
  // The site knows all numbers as those of banks here.
  const account = useReceivingAccount(offer, () => freeAccountNumber("bank"));
  const [busy, submit] = useHeldSubmission("account");

  const send = (event: FormEvent) => {
    event.preventDefault();
    const { provider, number, entered } = account;
    const register = () =>
      registerAccount(
        { ...entered, holder: holder.value.trim() },
        {
          // In place of another page the form makes way by itself.
          onSent: (added) => {
            if (added && useNavigationState.getState().pageKey === "RegisterBank") goToPageKey("Deposit");
          },
        },
      );
    const name = {
      ...holder,
      // What the site says of names is advice: it decides once it has the account.
      findFault: async () => {
        await holder.findFault();
        return holder.value.trim() ? undefined : ("enterFullName" as const);
      },
    };
    const checks = [number, provider, name];
    void submit(checks, register, (field) => showToast(t(toasts[checks.indexOf(field)] ?? "enterFullName")));
  };

  return (
    <MoneyForm className={styles.form} onSubmit={send} held={busy}>
      <AccountHolderField {...holder.props} />
      <ReceivingAccount account={account} />
      <Button type="submit" className={styles.send} busy={busy}>
        {t("send")}
      </Button>
    </MoneyForm>
  );
}
