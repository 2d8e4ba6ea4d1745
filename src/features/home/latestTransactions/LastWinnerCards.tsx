/*
 * Shows the latest withdrawals as cards in a carousel below a heading. Each card leaves out the
 * holder or the amount if the home view has none.
 */
import { Carousel } from "~/controls/Carousel";
import { localised } from "~/core/texts/texts";
import type { LatestTransaction } from "../homeView";
import { SectionHeading } from "../SectionHeading";
import { Avatar } from "./Avatar";
import styles from "./LastWinnerCards.module.css";
import { formatTransactionAmount } from "./transactionTexts";

/**
 * The IDs have to be unique, because they are the keys of the slides; `readHomeView` takes care of
 * that.
 */
type Props = { heading: string; transactions: LatestTransaction[] };

/**
 * The amount is compared with undefined, so that an amount of 0 is still shown.
 */
export function LastWinnerCards({ heading, transactions }: Props) {
  return (
    <>
      <SectionHeading text={heading} />
      <Carousel label={localised(heading)} slideWidth={0.65} interval={2500} className={styles.cards}>
        {transactions.map(({ id, holder, amount }) => (
          <div key={id} className={styles.slide}>
            <div className={`outlined-text ${styles.card}`}>
              <Avatar />
              <span className={styles.texts}>
                {holder && <b className="one-line">{holder}</b>}
                {amount !== undefined && <span>{formatTransactionAmount(amount)}</span>}
              </span>
            </div>
          </div>
        ))}
      </Carousel>
    </>
  );
}
