import { MdAccountBalanceWallet, MdRefresh } from "react-icons/md";
import { Button } from "~/controls/Button";
import { formatMoney } from "~/core/amounts";
import { messageOf } from "~/core/api/failures";
import { t } from "~/core/texts/texts";
import styles from "./BalanceBar.module.css";
import { refreshWalletBalance, useBalance } from "./balance";

/** The main wallet. */
export function BalanceBar() {
  const { data, error, isFetching } = useBalance();
  return (
    <div className={`readable ${styles.bar}`}>
      <MdAccountBalanceWallet className={styles.icon} aria-hidden="true" />
      <span className={styles.amount} aria-live="polite">
        {error ? messageOf(error) : data !== undefined && formatMoney(data)}
      </span>
      <Button
        className={`readable ${styles.refresh}`}
        busy={isFetching}
        aria-label={t("Refresh balance")}
        onClick={refreshWalletBalance}
      >
        <MdRefresh aria-hidden="true" />
      </Button>
    </div>
  );
}
