import { useQuery } from "@tanstack/react-query";
import { MdInfoOutline } from "react-icons/md";
import { Button } from "~/controls/Button";
import { useDraftExpiry } from "~/controls/fields/drafts";
import { QueryContent } from "~/controls/QueryContent";
import { fetchData } from "~/core/api/fetchData";
import { freeAccountNumber } from "~/core/availability";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { readBanks, readWallets } from "~/core/records/accountProvider";
import { readPatternDescription } from "~/core/records/patternDescription";
import { flag, object, text } from "~/core/records/read";
import { t } from "~/core/texts/texts";
import { AccountHolderField, ReceivingAccount } from "~/money/ReceivingAccount";
import { type AccountOffer, hasNoProviders, useNewAccount } from "~/money/useNewAccount";
import { MoneyForm } from "./MoneyForm";
import styles from "./RegisterBank.module.css";

const readOffer = (value: unknown): AccountOffer | undefined => {
  const data = object(value);
  return (
    data && {
      banks: flag(data.is_user_allow_bank) ? readBanks(data.agent_banks) : undefined,
      wallets: flag(data.is_user_allow_e_wallet) ? readWallets(data.new_fund_banks_list) : undefined,
      holder: text(data.fullName),
      holderPattern: text(data.accname_regex),
      holderPatternDescription: readPatternDescription(data.accname_requirement),
    }
  );
};

const draft = "first account";

/**
 * Form for the player's first account. It replaces the pages for deposits and withdrawals while an account is missing.
 */
export function RegisterBank() {
  useDraftExpiry(draft);
  const offer = useQuery({
    queryKey: ["register-acc"],
    queryFn: () => fetchData("register-acc", readOffer),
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
      <QueryContent query={offer} isEmpty={hasNoProviders} empty={t("No account can be added at the moment")}>
        {(choices) => (
          <div>
            <Form offer={choices} />
          </div>
        )}
      </QueryContent>
    </div>
  );
}

function Form({ offer }: { offer: AccountOffer }) {
  const { account, holder, busy, send } = useNewAccount(offer, {
    // For this form, the back office checks every number as a bank account number, even that of an e-wallet.
    availability: () => freeAccountNumber("bank"),
    nameRequired: true,
    draftKey: draft,
    // Opens the deposit page if the player is on the form's own page. If the form replaces the deposit or withdrawal
    // page, that page appears automatically once the account exists.
    onSent: (added) => {
      if (added && useNavigationState.getState().pageKey === "RegisterBank") goToPageKey("Deposit");
    },
  });
  return (
    <MoneyForm className={styles.form} onSubmit={send} blocked={busy}>
      <AccountHolderField {...holder.props} />
      <ReceivingAccount account={account} />
      <Button type="submit" className={styles.send} busy={busy}>
        {t("send")}
      </Button>
    </MoneyForm>
  );
}
