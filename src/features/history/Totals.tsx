/*
 * Shows a statement's totals as labelled amounts, with a different set for bets than for
 * transactions. The property names in getTotals are also the text keys of the labels, and their
 * order is the order on the page.
 */
import { type TextKey, t } from "~/core/texts/texts";
import { formatRawAmount, isNegativeAmount } from "~/money/formatRawAmount";
import { bets } from "~/money/statementType";
import type { Statement } from "./statement";
import styles from "./Totals.module.css";

/**
 * A total absent from the response keeps its key with the value undefined, so its line still
 * appears, with a dash as the amount.
 */
const getTotals = (statement: Statement): Partial<Record<TextKey, string | undefined>> =>
  statement.type === bets
    ? {
        TotalTurnover: statement.turnover,
        TotalWinLose: statement.winLose,
        TotalOutstanding: statement.outstanding,
      }
    : { TotalCredit: statement.credit, TotalDebit: statement.debit };

/** Totals of the whole period, including rows that the filter hides. */
export function Totals({ statement }: { statement: Statement }) {
  const totals = getTotals(statement);
  return (
    <dl className={`readable ${styles.totals} ${statement.type === bets ? styles.bets : ""}`}>
      {(Object.keys(totals) as TextKey[]).map((label) => (
        <div key={label}>
          <dt>{t(label)}</dt>
          <dd className={label === "TotalWinLose" && isNegativeAmount(totals[label]) ? styles.loss : ""}>
            {formatRawAmount(totals[label], "")}
          </dd>
        </div>
      ))}
    </dl>
  );
}
