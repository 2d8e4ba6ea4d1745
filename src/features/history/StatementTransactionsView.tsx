import { t } from "~/core/texts/texts";
import { FilteredCards } from "./FilteredCards";
import styles from "./StatementTransactionsView.module.css";
import { Totals } from "./Totals";
import { TransactionCard } from "./TransactionCard";
import { type Transaction, transactionWords } from "./transaction";

type Props = { credit?: string; debit?: string; rows: Transaction[] };

const words = transactionWords("updatedAt");

export function StatementTransactionsView({ credit, debit, rows }: Props) {
  return (
    <>
      <Totals
        className={styles.totals}
        totals={[
          { label: "TotalCredit", amount: credit },
          { label: "TotalDebit", amount: debit },
        ]}
      />
      <FilteredCards rows={rows} words={words} label={t("Transactions")}>
        {(transaction, place) => (
          <TransactionCard
            transaction={transaction}
            time={transaction.updatedAt}
            place={place}
            struck={transaction.statusName === "Rejected"}
            remark={<p>{`${t("Remark")}: ${transaction.remark ?? "-"}`}</p>}
            details={<p>{`${t("BankName")}: ${transaction.method ?? "-"}`}</p>}
          />
        )}
      </FilteredCards>
    </>
  );
}
