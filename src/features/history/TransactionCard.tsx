import type { ReactNode } from "react";
import { localised, t } from "~/core/texts/texts";
import { shownAmount } from "~/money/shownAmount";
import styles from "./TransactionCard.module.css";
import { moneyTime, type Transaction } from "./transaction";

type Props = {
  transaction: Transaction;
  time: string | undefined;
  place: number;
  /** The money hasn't moved. */
  struck: boolean;
  /** Below what kind it is. */
  remark?: ReactNode;
  /** Below the amount. */
  details: ReactNode;
  children?: ReactNode;
};

export function TransactionCard({ transaction, time, place, struck, remark, details, children }: Props) {
  const { id, kind, amount, statusName } = transaction;
  const Amount = struck && amount ? "s" : "span";
  return (
    <article className={`readable ${styles.card} ${place % 2 ? styles.odd : styles.even}`}>
      <header className={styles.line}>
        <time className={styles.time}>{moneyTime(time)}</time>
        {statusName && (
          <span className={`readable ${styles.badge} ${styles[looks[statusName] ?? "pending"]}`}>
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
            <Amount>{shownAmount(amount)}</Amount>
          </p>
          {details}
        </div>
      </div>
      {children}
    </article>
  );
}

const looks: Partial<Record<string, "failed" | "confirmed">> = {
  Cancelled: "failed",
  Rejected: "failed",
  Confirmed: "confirmed",
};
