/*
 * Renders one transaction as a card with its time, status badge, type, id and amount. The caller
 * picks which timestamp to show, whether the amount is struck through, and what goes below the
 * type, the amount and the whole card.
 */
import type { ReactNode } from "react";
import { localised, t } from "~/core/texts/texts";
import { formatRawAmount } from "~/money/formatRawAmount";
import styles from "./TransactionCard.module.css";
import { formatTransactionTime, type Transaction } from "./transaction";

type Props = {
  transaction: Transaction;
  time: string | undefined;
  /**
   * Position in the list, used to alternate the card style: 0 is even, 1 is odd.
   */
  index: number;
  /** Strikes through the amount, for example if the transaction was rejected. */
  struckThrough: boolean;
  /** Shown below the type of transaction. */
  remark?: ReactNode;
  /** Shown below the amount. */
  details: ReactNode;
  children?: ReactNode;
};

export function TransactionCard({
  transaction,
  time,
  index,
  struckThrough,
  remark,
  details,
  children,
}: Props) {
  const { id, kind, amount, statusName } = transaction;
  // A missing amount is never struck through, but "0" is, because it is a non-empty string.
  const Amount = struckThrough && amount ? "s" : "span";
  return (
    <article className={`readable ${styles.card} ${index % 2 ? styles.odd : styles.even}`}>
      <header className={styles.line}>
        <time className={styles.time}>{formatTransactionTime(time)}</time>
        {statusName && (
          <span className={`readable ${styles.badge} ${styles[badgeClasses[statusName] ?? "pending"]}`}>
            {localised(statusName)}
          </span>
        )}
      </header>
      <div className={styles.line}>
        <div>
          <p className={styles.kind}>{kind ? localised(kind) : "-"}</p>
          {id && <p>{`${t("TransID")}: ${id}`}</p>}
          {remark}
        </div>
        <div className={styles.end}>
          <p className={styles.amount}>
            <Amount>{formatRawAmount(amount)}</Amount>
          </p>
          {details}
        </div>
      </div>
      {children}
    </article>
  );
}

/**
 * A status name not listed here gets the "pending" style, and a transaction without a status name
 * gets no badge. The constant may follow the component because it is read only during rendering.
 */
const badgeClasses: Partial<Record<string, "failed" | "confirmed">> = {
  Cancelled: "failed",
  Rejected: "failed",
  Confirmed: "confirmed",
};
