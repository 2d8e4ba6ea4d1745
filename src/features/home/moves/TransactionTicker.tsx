/*
 * Shows one list of transactions, deposits or withdrawals, as a titled frame of rows that roll by.
 * The caller picks the list and passes a `look`, whose optional settings change sizes, colours and
 * decorations. `TransactionTicker` draws the title and the frame, `Ticker` does the moving, and
 * `Row` draws a single transaction inside a rim that `rim` chooses.
 */
import { NetworkPicture } from "~/controls/NetworkPicture";
import { useTemplate } from "~/core/siteState";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { GradientTextView } from "../GradientTextView";
import type { Ticker as Look, Moves } from "../homeLayouts";
import type { LatestTransaction } from "../homeView";
import { Avatar } from "./Avatar";
import { Ticker } from "./Ticker";
import styles from "./TransactionTicker.module.css";
import { transactionAmount, transactionTime } from "./transactionTexts";

type Props = { moves: Moves; transactions: LatestTransaction[]; look?: Look };

/** What other players paid in or took out last, rolling by. */
export function TransactionTicker({ moves, transactions, look = {} }: Props) {
  const title = t(moves === "lastDeposits" ? "Last Deposit" : "Last Withdraw");
  // Without a look, three rows of 90 pixels are visible, so the frame's content is at most 270
  // pixels high and rolls from the fourth transaction on. An undefined `titleSize` sets no inline
  // font size, which leaves it to the stylesheet.
  const { rows = 3, rowHeight = 90, inset, left, underline, titleSize, footerMark, avatarFrame } = look;
  const bright = ["bramo", "quendo"].includes(useTemplate());
  // The number of transactions is the ticker's key because `Ticker` reuses an animation that its
  // list already has, and the keyframes of that animation fit one number of rows. A new number
  // mounts a new ticker with new keyframes. With the same number, the rows change while the motion
  // goes on.
  return (
    <section className={styles.ticker}>
      <h2 className={`${styles.title} ${left ? styles.left : ""}`} style={{ fontSize: titleSize }}>
        <span>
          {avatarFrame ? <span>{title}</span> : <GradientTextView>{title}</GradientTextView>}
          {underline && <span className={styles.underline} />}
        </span>
      </h2>
      <div className={`edged ${styles.frame} ${inset ? styles.inset : ""} ${bright ? styles.bright : ""}`}>
        <Ticker key={transactions.length} label={title} rows={rows} rowHeight={rowHeight}>
          {transactions.map((transaction, index) => (
            <Row key={transaction.id} {...{ moves, transaction, look }} even={index % 2 === 0} />
          ))}
        </Ticker>
      </div>
      {footerMark && <span className={styles.footerMark} />}
    </section>
  );
}

/** Each row lies in a thin rim of its own colours. */
const rim = (moves: Moves, { alternate }: Look, even: boolean) => {
  // "fills" has to be tested before the general case below, because it is truthy too.
  if (alternate === "fills") return even ? styles.evenFill : styles.oddFill;
  // The colours alternate here whatever the list holds: odd rows take the withdrawal rim even
  // among deposits.
  if (alternate) return even ? styles.even : styles.withdrawal;
  return moves === "lastDeposits" ? styles.deposit : styles.withdrawal;
};

/**
 * Used when the look names a row style. Without one, the row keeps just its base class.
 */
const rowLooks = { plain: styles.plainRow, deposit: styles.depositRow, withdrawal: styles.withdrawalRow };

type RowProps = { moves: Moves; transaction: LatestTransaction; look: Look; even: boolean };

/**
 * Holder, time and amount may each be missing and are then left out. An amount of 0 is still
 * shown, since it is compared with undefined. `even` comes from the place in the list, so the row
 * at index 0 is even, and the copies that `Ticker` adds at the end keep the colours of their
 * originals.
 */
function Row({ moves, transaction: { holder, at, amount }, look, even }: RowProps) {
  const { row, avatarFrame, roomy, dividers, amountBox } = look;
  return (
    <div className={`${styles.place} ${roomy ? styles.roomy : ""} ${dividers ? styles.divided : ""}`}>
      <div className={`${styles.rim} ${rim(moves, look, even)}`}>
        <div className={`${styles.row} ${row ? rowLooks[row] : ""}`}>
          {avatarFrame ? (
            <span className={styles.avatarFrame}>
              <NetworkPicture
                className={styles.square}
                address={staticFile("/AvatarImages/", "lw-avatar-square-1.png")}
                alt=""
                failed={<span />}
              />
            </span>
          ) : (
            <Avatar />
          )}
          <span className={styles.who}>
            {holder && <b className="one-line">{holder}</b>}
            {at && <time>{transactionTime(at)}</time>}
          </span>
          {amount !== undefined && (
            <span className={`${styles.amount} ${amountBox ? styles.amountBox : ""}`}>
              {transactionAmount(amount)}
            </span>
          )}
        </div>
      </div>
    </div>
  );
}
