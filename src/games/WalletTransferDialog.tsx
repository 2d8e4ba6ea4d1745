import { Dialog } from "@base-ui/react/dialog";
import type { ReactNode } from "react";
import { MdAndroid, MdClose, MdPlayArrow } from "react-icons/md";
import { Loaded } from "~/controls/Loaded";
import { t } from "~/core/texts/texts";
import { useBalance } from "~/money/balance";
import type { GameWallet } from "~/money/gameWallets";
import { TransferForm } from "~/money/TransferForm";
import styles from "./WalletTransferDialog.module.css";

type Props = {
  wallet: GameWallet;
  /** Starts the game: after a transfer to ZUD, or when the player needs none. */
  onPlay: () => void;
  /** To the page from which the wallet's own app is loaded. */
  onDownload?: () => void;
};

/** Before a game whose provider keeps a wallet of its own. */
export function WalletTransferDialog({ wallet, onPlay, onDownload }: Props) {
  const balance = useBalance();
  return (
    <div className={styles.dialog}>
      <header className={styles.header}>
        <Dialog.Title className={styles.title}>{wallet}</Dialog.Title>
        <Dialog.Close className={styles.close} aria-label={t("Close")}>
          <MdClose />
        </Dialog.Close>
      </header>
      <div className={styles.body}>
        <Loaded query={balance}>
          {(amount) => (
            // What it held before is no ground for a transfer.
            <fieldset className={styles.form} disabled={balance.isError}>
              <TransferForm wallet={wallet} balance={amount} onPlay={onPlay} />
            </fieldset>
          )}
        </Loaded>
        <div className={styles.cards}>
          <Card
            icon={<MdPlayArrow />}
            text={t("Play in your browser")}
            label={t("Play Now")}
            onTap={onPlay}
          />
          {onDownload && (
            <Card
              look={styles.download}
              icon={<MdAndroid />}
              text={t("Download the app")}
              label={t("Download")}
              onTap={onDownload}
            />
          )}
        </div>
      </div>
    </div>
  );
}

type CardProps = { icon: ReactNode; text: string; label: string; look?: string; onTap: () => void };

function Card({ icon, text, label, look = "", onTap }: CardProps) {
  return (
    <button type="button" className={styles.card} onClick={onTap}>
      <span className={`${styles.icon} ${look}`} aria-hidden="true">
        {icon}
      </span>
      <span className={styles.caption}>{text}</span>
      <span className={styles.label}>{label}</span>
    </button>
  );
}
