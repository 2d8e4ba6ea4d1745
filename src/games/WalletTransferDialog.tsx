import { Dialog } from "@base-ui/react/dialog";
import { type ReactNode, useState } from "react";
import { MdAndroid, MdClose, MdPlayArrow } from "react-icons/md";
import { IconButton } from "~/controls/IconButton";
import { SmallLoadingIndicator } from "~/controls/LoadingIndicator";
import { QueryContent } from "~/controls/QueryContent";
import { useIsPending } from "~/controls/useSiteMutation";
import { t } from "~/core/texts/texts";
import { useBalance } from "~/money/balance";
import type { GameWallet } from "~/money/gameWallets";
import { TransferForm } from "~/money/TransferForm";
import styles from "./WalletTransferDialog.module.css";

type Props = {
  wallet: GameWallet;
  /** Starts the game: at once after a transfer to ZUD, else when the player asks for it. */
  onPlay: (moved: boolean) => void;
  /** To the page from which the wallet's own app is loaded. */
  onDownload?: () => void;
};

/** Opens before a game whose provider keeps a wallet of its own. */
export function WalletTransferDialog({ wallet, onPlay, onDownload }: Props) {
  const balance = useBalance();
  const moving = useIsPending("transfer");
  const [moved, setMoved] = useState(false);
  // Money that was under way before this opened: until it has arrived, no figure here is true.
  const [waiting, setWaiting] = useState(moving);
  if (waiting && !moving) setWaiting(false);
  return (
    <div className={styles.dialog}>
      <header className={`edged ${styles.header}`}>
        <Dialog.Title className={styles.title}>{wallet}</Dialog.Title>
        <Dialog.Close render={<IconButton icon={MdClose} label={t("Close")} className={styles.close} />} />
      </header>
      <div className={styles.body}>
        {waiting ? (
          <p className={styles.moving} role="status">
            <SmallLoadingIndicator />
            <span>{t("Your money is being moved")}</span>
          </p>
        ) : (
          <QueryContent query={balance}>
            {(amount) => (
              // An old balance, shown because the new one can't be had, is no ground for a transfer.
              <fieldset className={styles.form} disabled={balance.isError}>
                <TransferForm
                  wallet={wallet}
                  balance={amount}
                  onMoved={() => (wallet === "ZUD" ? onPlay(true) : setMoved(true))}
                />
              </fieldset>
            )}
          </QueryContent>
        )}
        <div className={styles.cards}>
          <Card
            icon={<MdPlayArrow />}
            text={t("Play in your browser")}
            label={t("Play Now")}
            disabled={moving}
            onTap={() => onPlay(moved)}
          />
          {onDownload && (
            <Card
              look={styles.download}
              icon={<MdAndroid />}
              text={t("Download the app")}
              label={t("Download")}
              disabled={moving}
              onTap={onDownload}
            />
          )}
        </div>
      </div>
    </div>
  );
}

type CardProps = {
  icon: ReactNode;
  text: string;
  label: string;
  look?: string;
  /** While money moves: a game that opened now would find its wallet empty. */
  disabled: boolean;
  onTap: () => void;
};

function Card({ icon, text, label, look = "", disabled, onTap }: CardProps) {
  return (
    <button type="button" className={styles.card} disabled={disabled} onClick={onTap}>
      <span className={`${styles.icon} ${look}`} aria-hidden="true">
        {icon}
      </span>
      <span className={styles.caption}>{text}</span>
      <span className={styles.label}>{label}</span>
    </button>
  );
}
