import { useEffect } from "react";
import { MdAccountBalanceWallet, MdRefresh } from "react-icons/md";
import { Button } from "~/controls/Button";
import { useNavigationState } from "~/core/navigationState";
import { t } from "~/core/texts/texts";
import styles from "./BalanceBar.module.css";
import { BalanceFigure } from "./BalanceFigure";
import { refreshWalletBalance, useBalance } from "./balance";

/** Each page shows what the player has now: he may have come from one that spent something. */
const useRefreshOnPageChange = () =>
  useEffect(
    () =>
      useNavigationState.subscribe((now, before) => {
        if (now.pageKey !== before.pageKey) void refreshWalletBalance();
      }),
    [],
  );

/** The main wallet. */
export function BalanceBar() {
  const balance = useBalance();
  useRefreshOnPageChange();
  return (
    <div className={`readable ${styles.bar}`}>
      <MdAccountBalanceWallet className={styles.icon} aria-hidden="true" />
      <BalanceFigure className={styles.amount} balance={balance} />
      <Button
        className={`readable ${styles.refresh}`}
        busy={balance.isFetching}
        aria-label={t("Refresh balance")}
        onClick={refreshWalletBalance}
      >
        <MdRefresh aria-hidden="true" />
      </Button>
    </div>
  );
}
