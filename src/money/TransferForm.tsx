import { type FormEvent, useRef, useState } from "react";
import { MdAdd, MdArrowDownward, MdRemove } from "react-icons/md";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs/dialogs";
import { AmountInput } from "~/controls/fields/AmountInput";
import { IconButton } from "~/controls/IconButton";
import { SmallLoadingIndicator } from "~/controls/LoadingIndicator";
import { showToast } from "~/controls/toast";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { formatAmount, formatMoney, siteCurrency } from "~/core/amounts";
import { t } from "~/core/texts/texts";
import { closeKeyboardOnEnter } from "./closeKeyboardOnEnter";
import { type GameWallet, getTransferStep, isEnoughToTransfer, transferToGameWallet } from "./gameWallets";
import { refreshMoney } from "./refreshMoney";
import styles from "./TransferForm.module.css";

type Props = {
  wallet: GameWallet;
  balance: number;
  /** Called after a successful transfer, unless the player has closed the form. */
  onTransferred: () => void;
};

const showMessage = (message: string, kind: "warning" | "success" = "warning") =>
  void showDialog({ kind, message }, { separate: true });

/** Form for transfers from the main wallet to a game wallet. Only accepts amounts without decimals. */
export function TransferForm({ wallet, balance, onTransferred }: Props) {
  const [enteredAmount, setEnteredAmount] = useState<number>();
  const [busy, send] = useSiteMutation("transfer");
  const form = useRef<HTMLFormElement>(null);

  const maxAmount = Math.max(0, Math.floor(balance));
  const step = getTransferStep(wallet, siteCurrency());
  const amount = Math.min(enteredAmount ?? 0, maxAmount);
  const stepCount = Math.ceil(maxAmount / step);
  const heading = t("Transfer to {wallet} Wallet", { wallet });

  const transfer = async () => {
    const result = await transferToGameWallet(wallet, amount, balance);
    if (!result) return;
    const { accepted, outcome, message = heading } = result;
    // If the player has closed the form in the meantime, only the outcome is shown.
    const canContinue = accepted && form.current !== null;
    if (canContinue) onTransferred();
    // With ZUD the game opens immediately, so a toast above the game confirms the transfer.
    if (canContinue && wallet === "ZUD") showToast(`${heading}: ${formatMoney(amount)}`, { long: true });
    else showMessage(message, accepted ? "success" : "warning");
    // Resets the amount, because the form shows the balance minus the amount, and the new balance no longer includes
    // the amount.
    if (accepted || outcome === "unknown") setEnteredAmount(undefined);
    // Keeps the form disabled until the balances have been refetched.
    await refreshMoney();
  };

  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (isEnoughToTransfer(wallet, amount)) void send(transfer);
    else showMessage("Warning !. Please enter a bigger amount. Thank You!");
  };

  return (
    <form ref={form} className={styles.form} onSubmit={submit} onKeyDown={closeKeyboardOnEnter}>
      <p className={styles.label}>{t("From Main Wallet")}</p>
      <output className={styles.balance}>
        {/* Hidden during the transfer, because it is unknown whether the balance still includes the amount. */}
        {busy ? <SmallLoadingIndicator /> : formatMoney(balance - amount)}
      </output>
      <span className={styles.arrow} aria-hidden="true">
        <MdArrowDownward />
      </span>
      <p className={styles.label}>{heading}</p>
      <fieldset className={styles.slider} disabled={busy || maxAmount === 0}>
        <IconButton
          icon={MdRemove}
          label={t("Less")}
          onClick={() => setEnteredAmount(Math.max(0, amount - step))}
        />
        <input
          type="range"
          aria-label={t("Amount")}
          aria-valuetext={formatAmount(amount)}
          max={Math.max(1, stepCount)}
          value={amount === maxAmount ? stepCount : Math.floor(amount / step)}
          onChange={(event) =>
            setEnteredAmount(Math.min(maxAmount, event.currentTarget.valueAsNumber * step))
          }
        />
        <IconButton
          icon={MdAdd}
          label={t("More")}
          onClick={() => setEnteredAmount(Math.min(maxAmount, amount + step))}
        />
      </fieldset>
      <AmountInput
        className={styles.amount}
        label={t("Amount")}
        labelHidden
        hint="0"
        disabled={busy}
        value={enteredAmount === undefined ? undefined : amount}
        onChange={setEnteredAmount}
        after={
          <button
            type="button"
            className={styles.all}
            disabled={busy}
            onClick={() => setEnteredAmount(maxAmount)}
          >
            {t("All")}
          </button>
        }
      />
      <p className={styles.limits}>
        <span>{`${t("Min")} ${formatAmount(step)}`}</span>
        <span>{`${t("Max")} ${formatAmount(maxAmount)}`}</span>
      </p>
      <Button type="submit" className={styles.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
