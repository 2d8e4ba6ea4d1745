/*
 * Shows the balance of the ZUD wallet and lets the player move it to the main wallet. The balance
 * comes from a query, the transfer runs as a mutation, and afterwards the balances are refetched,
 * whether or not the transfer was accepted.
 */
import { MdReply } from "react-icons/md";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { t } from "~/core/texts/texts";
import { BalanceFigure } from "./BalanceFigure";
import { transferFromZud, useZudBalance } from "./gameWallets";
import { refreshMoney } from "./refreshMoney";
import styles from "./ZudWalletRow.module.css";

/** Balance of the ZUD wallet and a button that transfers it to the main wallet. Other game wallets aren't listed. */
export function ZudWalletRow() {
  const balance = useZudBalance();
  const [busy, send] = useSiteMutation("transfer");
  const { data, isFetching, isError, refetch } = balance;

  const transfer = async () => {
    const result = await transferFromZud();
    if (!result) return;
    const { accepted, message = "" } = result;
    void showDialog(
      accepted ? { kind: "success", message: "Transfer Successfull" } : { kind: "warning", message },
      { separate: true },
    );
    // Awaited, so that the transfer only ends after the refetch and the button stays busy while
    // the old balance is still shown.
    await refreshMoney();
  };
  // `Retry` only appears if no balance has ever loaded. If a later refetch fails, the old balance
  // stays and the transfer button is disabled, as it is for a balance of 0.
  return (
    <div className={`readable ${styles.row}`}>
      <span className={styles.name}>ZUD</span>
      <BalanceFigure className={styles.figure} balance={balance} />
      {isError && data === undefined ? (
        <Button className={`readable ${styles.button}`} busy={isFetching} onClick={() => void refetch()}>
          {t("Retry")}
        </Button>
      ) : (
        <Button
          className={`readable ${styles.button}`}
          busy={busy}
          disabled={!data || isFetching || isError}
          onClick={() => void send(transfer)}
        >
          <MdReply aria-hidden="true" /> <span>{t("To main wallet")}</span>
        </Button>
      )}
    </div>
  );
}
