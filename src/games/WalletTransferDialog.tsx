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
  /** Starts the game. Called when the player taps "Play Now", and automatically after a successful transfer to ZUD. */
  onPlay: (moved: boolean) => void;
  /** Opens the page where the player can download the poker app. */
  onDownload?: () => void;
};

/** Shown before a game whose provider has a separate wallet. */
export function WalletTransferDialog({ wallet, onPlay, onDownload }: Props) {
  const balance = useBalance();
  const isTransferring = useIsPending("transfer");
  const [moved, setMoved] = useState(false);
  // Whether a transfer that started before this dialog opened is still pending. Until it ends, the form is hidden,
  // because the balance may be wrong.
  const [isWaiting, setIsWaiting] = useState(isTransferring);
  if (isWaiting && !isTransferring) setIsWaiting(false);
  return (
    <div className={styles.dialog}>
      <header className={`outlined-text ${styles.header}`}>
        <Dialog.Title className={styles.title}>{wallet}</Dialog.Title>
        <Dialog.Close render={<IconButton icon={MdClose} label={t("Close")} className={styles.close} />} />
      </header>
      <div className={styles.body}>
        {isWaiting ? (
          <p className={styles.moving} role="status">
            <SmallLoadingIndicator />
            <span>{t("Your money is being moved")}</span>
          </p>
        ) : (
          <QueryContent query={balance}>
            {(amount) => (
              // Disabled after a failed refetch, because the dialog still shows the old balance, which may be wrong.
              <fieldset className={styles.form} disabled={balance.isError}>
                <TransferForm
                  wallet={wallet}
                  balance={amount}
                  onTransferred={() => (wallet === "ZUD" ? onPlay(true) : setMoved(true))}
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
            disabled={isTransferring}
            onTap={() => onPlay(moved)}
          />
          {onDownload && (
            <Card
              iconStyle={styles.download}
              icon={<MdAndroid />}
              text={t("Download the app")}
              label={t("Download")}
              disabled={isTransferring}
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
  iconStyle?: string;
  /** Set during a transfer, because the game could open before the money has arrived in its wallet. */
  disabled: boolean;
  onTap: () => void;
};

function Card({ icon, text, label, iconStyle = "", disabled, onTap }: CardProps) {
  return (
    <button type="button" className={styles.card} disabled={disabled} onClick={onTap}>
      <span className={`${styles.icon} ${iconStyle}`} aria-hidden="true">
        {icon}
      </span>
      <span className={styles.caption}>{text}</span>
      <span className={styles.label}>{label}</span>
    </button>
  );
}
