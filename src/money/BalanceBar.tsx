import { useEffect, useState } from "react";
import { MdAccountBalanceWallet, MdArrowDropDown, MdArrowDropUp, MdRefresh } from "react-icons/md";
import { Button } from "~/controls/Button";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { useNavigationState } from "~/core/navigationState";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import styles from "./BalanceBar.module.css";
import { BalanceFigure } from "./BalanceFigure";
import { refreshWalletBalance, useBalance } from "./balance";
import { useDelayedRefetch } from "./delayedRefetch";
import { refreshZudBalance } from "./gameWallets";
import { ZudWalletRow } from "./ZudWalletRow";

/** Refetches the balance on each page change, because the player may have spent money on the previous page. */
const useRefreshOnPageChange = () =>
  useEffect(
    () =>
      useNavigationState.subscribe((now, before) => {
        if (now.pageKey !== before.pageKey) void refreshWalletBalance();
      }),
    [],
  );

/** Balance of the main wallet. On sites with game wallets, a button also shows the balance of the ZUD wallet. */
export function BalanceBar() {
  const balance = useBalance();
  const hasGameWallets = useSiteState((s) => !!s.providers.showWallet);
  const [open, setOpen] = useState(false);
  useRefreshOnPageChange();
  // Skipped while a dialog is open, because a failed refetch would disable a transfer form in it.
  useDelayedRefetch(
    () => useDialogs.getState().dialogs.length > 0 || void balance.refetch({ cancelRefetch: false }),
  );

  const refresh = () => {
    void refreshWalletBalance();
    void refreshZudBalance();
  };
  return (
    <>
      <div className={`readable ${styles.bar}`}>
        <MdAccountBalanceWallet className={styles.icon} aria-hidden="true" />
        <BalanceFigure className={styles.amount} balance={balance} name={t("WalletBalance2")} />
        <Button
          className={`readable ${styles.button}`}
          busy={balance.isFetching}
          aria-label={t("Refresh balance")}
          onClick={refresh}
        >
          <MdRefresh className={styles.arrow} aria-hidden="true" />
        </Button>
        {hasGameWallets && (
          <Button
            className={`readable ${styles.button} ${styles.toggle}`}
            aria-expanded={open}
            onClick={() => setOpen(!open)}
          >
            <span>{t("Game Transfer")}</span>
            {open ? <MdArrowDropUp aria-hidden="true" /> : <MdArrowDropDown aria-hidden="true" />}
          </Button>
        )}
      </div>
      {hasGameWallets && open && <ZudWalletRow />}
    </>
  );
}
