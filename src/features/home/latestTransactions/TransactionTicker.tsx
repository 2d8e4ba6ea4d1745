/*
 * Shows one list of transactions as a titled ticker whose appearance depends on the options in
 * `look`. `TransactionTicker` handles the title, the frame and the size of the rows, and passes
 * `look` on to each `Row`. There, the source, the options and the row's position together decide
 * the classes. Two templates also get a class of their own on the frame.
 */
import { NetworkPicture } from "~/controls/NetworkPicture";
import { useTemplate } from "~/core/siteState";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { GradientTextView } from "../GradientTextView";
import type { TickerLook, TransactionSource } from "../homeLayouts";
import type { LatestTransaction } from "../homeView";
import { Avatar } from "./Avatar";
import { Ticker } from "./Ticker";
import styles from "./TransactionTicker.module.css";
import { formatTransactionAmount, shortenTimestamp } from "./transactionTexts";

/**
 * `transactions` has to be the list that `source` names, because the title and the colours follow
 * `source` alone.
 */
type Props = { source: TransactionSource; transactions: LatestTransaction[]; look?: TickerLook };

/** The latest deposits or withdrawals of all players, which scroll automatically. */
export function TransactionTicker({ source, transactions, look = {} }: Props) {
  const title = t(source === "lastDeposits" ? "Last Deposit" : "Last Withdraw");
  // Without options, three rows of 90 pixels are visible, 270 in all, and a fourth transaction
  // makes them scroll. `avatarFrame` acts in two places: it replaces the gradient of the title
  // here and the round avatar in `Row`.
  const { rows = 3, rowHeight = 90, inset, left, underline, titleSize, footerDot, avatarFrame } = look;
  const bright = ["bramo", "quendo"].includes(useTemplate());
  // The number of transactions is the ticker's key, because `Ticker` keeps an existing animation,
  // and its keyframes only suit the number of rows they were made for.
  return (
    <section className={styles.ticker}>
      <h2 className={`${styles.title} ${left ? styles.left : ""}`} style={{ fontSize: titleSize }}>
        <span>
          {avatarFrame ? <span>{title}</span> : <GradientTextView>{title}</GradientTextView>}
          {underline && <span className={styles.underline} />}
        </span>
      </h2>
      <div
        className={`outlined-text ${styles.frame} ${inset ? styles.inset : ""} ${bright ? styles.bright : ""}`}
      >
        <Ticker key={transactions.length} label={title} rows={rows} rowHeight={rowHeight}>
          {transactions.map((transaction, index) => (
            <Row key={transaction.id} {...{ source, transaction, look }} even={index % 2 === 0} />
          ))}
        </Ticker>
      </div>
      {footerDot && <span className={styles.footerDot} />}
    </section>
  );
}

/** Class for the border or the background of a row. */
const rowBoxClass = (source: TransactionSource, { alternate }: TickerLook, even: boolean) => {
  // Has to be checked before the next line, which accepts any other value of `alternate` and would
  // catch "fills" too.
  if (alternate === "fills") return even ? styles.evenFill : styles.oddFill;
  // Odd rows borrow the class for withdrawals, even in a list of deposits.
  if (alternate) return even ? styles.even : styles.withdrawal;
  return source === "lastDeposits" ? styles.deposit : styles.withdrawal;
};

/**
 * Chosen by `look.row` and not by the source, so a layout may give withdrawals the row of
 * deposits. Without `row`, no class is added.
 */
const rowLooks = { plain: styles.plainRow, deposit: styles.depositRow, withdrawal: styles.withdrawalRow };

type RowProps = {
  source: TransactionSource;
  transaction: LatestTransaction;
  look: TickerLook;
  /**
   * Counted from zero, so the first row is even.
   */
  even: boolean;
};

/**
 * The border comes from `rowBoxClass` on the outer box and the row's own look from `rowLooks` on
 * the inner one, so a layout can combine them freely.
 */
function Row({ source, transaction: { holder, at, amount }, look, even }: RowProps) {
  const { row, avatarFrame, roomy, dividers, amountBox } = look;
  return (
    <div className={`${styles.item} ${roomy ? styles.roomy : ""} ${dividers ? styles.divided : ""}`}>
      <div className={`${styles.rowBorder} ${rowBoxClass(source, look, even)}`}>
        <div className={`${styles.row} ${row ? rowLooks[row] : ""}`}>
          {avatarFrame ? (
            <span className={styles.avatarFrame}>
              <NetworkPicture
                className={styles.square}
                url={staticFile("/AvatarImages/", "lw-avatar-square-1.png")}
                alt=""
                fallback={<span />}
              />
            </span>
          ) : (
            <Avatar />
          )}
          <span className={styles.who}>
            {holder && <b className="one-line">{holder}</b>}
            {at && <time>{shortenTimestamp(at)}</time>}
          </span>
          {amount !== undefined && (
            <span className={`${styles.amount} ${amountBox ? styles.amountBox : ""}`}>
              {formatTransactionAmount(amount)}
            </span>
          )}
        </div>
      </div>
    </div>
  );
}
