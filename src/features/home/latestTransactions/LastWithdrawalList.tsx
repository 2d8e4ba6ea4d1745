/*
 * Shows the latest withdrawals below a heading, as rows that scroll once there are more than the
 * four that fit.
 */
import { localised } from "~/core/texts/texts";
import type { LatestTransaction } from "../homeView";
import { SectionHeading } from "../SectionHeading";
import { Avatar } from "./Avatar";
import styles from "./LastWithdrawalList.module.css";
import { Ticker } from "./Ticker";
import { formatTransactionAmount } from "./transactionTexts";

type Props = { heading: string; transactions: LatestTransaction[] };

/**
 * The ticker's key is the number of rows. `Ticker` reuses a running animation whose keyframes were
 * made for a certain number of rows, so a different number needs a new element with a new
 * animation.
 */
export function LastWithdrawalList({ heading, transactions }: Props) {
  return (
    <>
      <SectionHeading text={heading} />
      <div className={styles.panel}>
        <Ticker key={transactions.length} label={localised(heading)} rows={4} rowHeight={70}>
          {transactions.map(({ id, holder, amount }) => (
            <div key={id} className={styles.row}>
              <Avatar />
              <span className={styles.texts}>
                {holder && <span className="one-line">{holder}</span>}
                {amount !== undefined && <b>{formatTransactionAmount(amount)}</b>}
              </span>
            </div>
          ))}
        </Ticker>
      </div>
    </>
  );
}
