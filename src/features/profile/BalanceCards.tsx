import type { UseQueryResult } from "@tanstack/react-query";
import { useState } from "react";
import { MdRefresh } from "react-icons/md";
import { Button } from "~/controls/Button";
import { Carousel } from "~/controls/Carousel";
import { formatMoney } from "~/core/amounts";
import { messageOf, RequestError } from "~/core/api/errors";
import { useProfile } from "~/core/profile";
import { type TextKey, t } from "~/core/texts/texts";
import { useBalance, useReferralBalance } from "~/money/balance";
import styles from "./BalanceCards.module.css";

/** Main wallet and referral wallet, one in view. */
export function BalanceCards() {
  const [shown, setShown] = useState(0);
  const main = useBalance({ anew: true });
  const referral = useReferralBalance();
  const { data: profile } = useProfile();
  // Whoever isn't a referrer has no such wallet, however often he asks.
  const missing = referral.error instanceof RequestError && profile?.referrer === false;
  return (
    <Carousel
      label={t("WalletBalance2")}
      share={0.8}
      arrows="over"
      ends
      className={styles.cards}
      onSlide={setShown}
    >
      <BalanceCard
        key="main"
        title="WalletBalance2"
        refresh="Refresh balance"
        balance={main}
        shown={shown === 0}
      />
      <BalanceCard
        key="referral"
        title="ReferralWallet"
        refresh="Refresh referral balance"
        balance={referral}
        missing={missing}
        shown={shown === 1}
      />
    </Carousel>
  );
}

type Props = {
  title: TextKey;
  refresh: TextKey;
  balance: UseQueryResult<number>;
  missing?: boolean;
  shown: boolean;
};

/** The figure stays while it is asked for anew. When that fails it is dimmed, and the card says why. */
function BalanceCard({ title, refresh, balance, missing = false, shown }: Props) {
  const { data, error, isFetching, refetch } = balance;
  const message = error && messageOf(error);
  return (
    <div className={`readable ${styles.card}`} inert={!shown}>
      {!missing && (
        <p className={styles.line}>
          <span className={error ? styles.old : ""} aria-live="polite">
            {data !== undefined && formatMoney(data)}
          </span>
          {/* Never switched off: it would lose the focus. A second tap asks nothing more. */}
          <Button
            className={`${styles.refresh} ${error ? styles.retry : ""}`}
            aria-label={error ? undefined : t(refresh)}
            onClick={() => void refetch({ cancelRefetch: false })}
          >
            {error && !isFetching ? (
              t("Retry")
            ) : (
              <MdRefresh className={isFetching ? styles.turning : styles.arrow} aria-hidden="true" />
            )}
          </Button>
        </p>
      )}
      <h3 className={`readable ${styles.title}`}>{t(title)}</h3>
      {message && (
        <p className={styles.message} role="alert">
          {message}
        </p>
      )}
    </div>
  );
}
