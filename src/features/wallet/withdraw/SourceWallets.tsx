import type { UseQueryResult } from "@tanstack/react-query";
import { useId } from "react";
import { t } from "~/core/texts/texts";
import { BalanceFigure } from "~/money/BalanceFigure";
import styles from "./SourceWallets.module.css";
import type { SourceWallet } from "./withdrawal";

const names = { game: "Game", referral: "ReferralWallet" } as const;

type Props = {
  balances: Record<SourceWallet, UseQueryResult<number>>;
  value: SourceWallet;
  onChange: (wallet: SourceWallet) => void;
};

/**
 * Lets the player choose the wallet to withdraw from. The referral wallet is disabled until its balance has loaded. The
 * request for this balance fails for players who aren't referrers.
 */
export function SourceWallets({ balances, value, onChange }: Props) {
  const group = useId();
  return (
    <div role="radiogroup" aria-label={t("Wallet")}>
      <span className={styles.label} aria-hidden="true">
        {t("Wallet")}
      </span>
      {(["game", "referral"] as const).map((wallet) => (
        <div key={wallet} className={styles.wallet}>
          <label className={styles.name}>
            <input
              type="radio"
              name={group}
              checked={value === wallet}
              disabled={wallet === "referral" && balances.referral.data === undefined}
              onChange={() => onChange(wallet)}
            />
            <span>{t(names[wallet])}</span>
          </label>
          <BalanceFigure className={styles.balance} balance={balances[wallet]} />
        </div>
      ))}
    </div>
  );
}
