/*
 * Lists the money pages in the `wallet` quick menu; a tap hands the entry's page to `openFunds`.
 */
import { t } from "~/core/texts/texts";
import { openFunds } from "~/money/openFunds";
import { QuickMenu } from "./QuickMenu";
import styles from "./WalletQuickMenu.module.css";

/**
 * `as const` keeps the literal strings, so type checking can match them to what `openFunds` and
 * `t` accept.
 */
const entries = [
  { page: "Deposit", label: "MenuDeposit" },
  { page: "Withdraw", label: "MenuWithdraw1" },
  { page: "History", label: "MenuHistory" },
] as const;

export function WalletQuickMenu() {
  return (
    <QuickMenu menu="wallet" label={t("MenuFunds")} className={styles.menu}>
      {entries.map(({ page, label }) => (
        <button
          key={page}
          type="button"
          className={`readable ${styles.entry}`}
          onClick={() => openFunds(page)}
        >
          {t(label)}
        </button>
      ))}
    </QuickMenu>
  );
}
