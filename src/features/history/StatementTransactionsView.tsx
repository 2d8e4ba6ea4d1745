import { t } from "~/core/texts/texts";
import { FilteredCards, type TypedFilter } from "./FilteredCards";
import { TransactionCard } from "./TransactionCard";
import { type Transaction, transactionWords } from "./transaction";

const words = transactionWords("updatedAt");

export function StatementTransactionsView({ rows, filter }: { rows: Transaction[]; filter: TypedFilter }) {
  return (
    <FilteredCards rows={rows} words={words} filter={filter} label={t("Transactions")}>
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
  );
}
