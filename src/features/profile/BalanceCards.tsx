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

/** Carousel with the balances of the main wallet and the referral wallet. */
export function BalanceCards() {
  const [shown, setShown] = useState(0);
  const main = useBalance({ alwaysRefetch: true });
  const referral = useReferralBalance();
  const { data: profile } = useProfile();
  // Players who aren't referrers have no referral wallet, so a retry wouldn't help.
  const hasNoReferralWallet = referral.error instanceof RequestError && profile?.referrer === false;
  return (
    <Carousel
      label={t("WalletBalance2")}
      slideWidth={0.8}
      arrows="over"
      stopAtEnds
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
        isMissing={hasNoReferralWallet}
        shown={shown === 1}
      />
    </Carousel>
  );
}

type Props = {
  title: TextKey;
  refresh: TextKey;
  balance: UseQueryResult<number>;
  isMissing?: boolean;
  shown: boolean;
};

/** The amount stays visible during a refetch. If the refetch fails, the amount is dimmed and an error is shown. */
function BalanceCard({ title, refresh, balance, isMissing = false, shown }: Props) {
  const { data, error, isFetching, refetch } = balance;
  const message = error && messageOf(error);
  return (
    <div className={`readable ${styles.card}`} inert={!shown}>
      {!isMissing && (
        <p className={styles.line}>
          <span className={error ? styles.outdated : ""} aria-live="polite">
            {data !== undefined && formatMoney(data)}
          </span>
          {/* Never disabled, because the button would lose the focus. Taps during a refetch send no request. */}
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
