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
import { type GameWallet, isEnoughToTransfer, transferStep, transferToGame } from "./gameWallets";
import { refreshMoney } from "./refreshMoney";
import styles from "./TransferForm.module.css";

type Props = {
  wallet: GameWallet;
  balance: number;
  /** The money lies where the game can take it. */
  onMoved: () => void;
};

const tell = (message: string, kind: "warning" | "success" = "warning") =>
  void showDialog({ kind, message }, { separate: true });

/** Moves whole amounts from the main wallet into the game's. */
export function TransferForm({ wallet, balance, onMoved }: Props) {
  const [wanted, setWanted] = useState<number>();
  const [busy, send] = useSiteMutation("transfer");
  const form = useRef<HTMLFormElement>(null);

  const most = Math.max(0, Math.floor(balance));
  const step = transferStep(wallet, siteCurrency());
  const amount = Math.min(wanted ?? 0, most);
  const stops = Math.ceil(most / step);
  const heading = t("Transfer to {wallet} Wallet", { wallet });

  const transfer = async () => {
    const answer = await transferToGame(wallet, amount, balance);
    if (!answer) return;
    const { accepted, outcome, message = heading } = answer;
    // A player who has closed the dialog meanwhile wants to know of his money, but not to play.
    const goesOn = accepted && form.current !== null;
    if (goesOn) onMoved();
    // With ZUD the game opens at once: a toast tells over it where the money is, whatever the game shows then.
    if (goesOn && wallet === "ZUD") showToast(`${heading}: ${formatMoney(amount)}`, { long: true });
    else tell(message, accepted ? "success" : "warning");
    // Back to the true balance, without the wanted amount taken off: the player has to see whether his money has gone.
    if (accepted || outcome === "unknown") setWanted(undefined);
    // Until it is known what the wallets hold now, nothing more is sent.
    await refreshMoney();
  };

  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (isEnoughToTransfer(wallet, amount)) void send(transfer);
    else tell("Warning !. Please enter a bigger amount. Thank You!");
  };

  return (
    <form ref={form} className={styles.form} onSubmit={submit} onKeyDown={closeKeyboardOnEnter}>
      <p className={styles.label}>{t("From Main Wallet")}</p>
      <output className={styles.balance}>
        {/* While money moves nobody knows whether the balance still holds it. */}
        {busy ? <SmallLoadingIndicator /> : formatMoney(balance - amount)}
      </output>
      <span className={styles.arrow} aria-hidden="true">
        <MdArrowDownward />
      </span>
      <p className={styles.label}>{heading}</p>
      <fieldset className={styles.slider} disabled={busy || most === 0}>
        <IconButton icon={MdRemove} label={t("Less")} onClick={() => setWanted(Math.max(0, amount - step))} />
        <input
          type="range"
          aria-label={t("Amount")}
          aria-valuetext={formatAmount(amount)}
          max={Math.max(1, stops)}
          value={amount === most ? stops : Math.floor(amount / step)}
          onChange={(event) => setWanted(Math.min(most, event.currentTarget.valueAsNumber * step))}
        />
        <IconButton icon={MdAdd} label={t("More")} onClick={() => setWanted(Math.min(most, amount + step))} />
      </fieldset>
      <AmountInput
        className={styles.amount}
        label={t("Amount")}
        labelHidden
        hint="0"
        disabled={busy}
        value={wanted === undefined ? undefined : amount}
        onChange={setWanted}
        after={
          <button type="button" className={styles.all} disabled={busy} onClick={() => setWanted(most)}>
            {t("All")}
          </button>
        }
      />
      <p className={styles.limits}>
        <span>{`${t("Min")} ${formatAmount(step)}`}</span>
        <span>{`${t("Max")} ${formatAmount(most)}`}</span>
      </p>
      <Button type="submit" className={styles.submit} busy={busy}>
        {t("Submit")}
      </Button>
    </form>
  );
}
