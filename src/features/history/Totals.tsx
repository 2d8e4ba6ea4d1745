import { type TextKey, t } from "~/core/texts/texts";
import { isLoss, shownAmount } from "~/money/shownAmount";
import { bets } from "~/money/statementType";
import type { Statement } from "./statement";
import styles from "./Totals.module.css";

const totalsOf = (statement: Statement): Partial<Record<TextKey, string | undefined>> =>
  statement.type === bets
    ? {
        TotalTurnover: statement.turnover,
        TotalWinLose: statement.winLose,
        TotalOutstanding: statement.outstanding,
      }
    : { TotalCredit: statement.credit, TotalDebit: statement.debit };

/** The sums of the whole period, whatever the filter hides. */
export function Totals({ statement }: { statement: Statement }) {
  const totals = totalsOf(statement);
  return (
    <dl className={`readable ${styles.totals} ${statement.type === bets ? styles.ofBets : ""}`}>
      {(Object.keys(totals) as TextKey[]).map((label) => (
        <div key={label}>
          <dt>{t(label)}</dt>
          <dd className={label === "TotalWinLose" && isLoss(totals[label]) ? styles.loss : ""}>
            {shownAmount(totals[label], "")}
          </dd>
        </div>
      ))}
    </dl>
  );
}
