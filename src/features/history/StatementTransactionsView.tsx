/*
 * Shows a statement's transactions as filterable cards. The card's time and the searched time are
 * both updatedAt, so the player can find a row by the time it shows.
 */
import { t } from "~/core/texts/texts";
import { FilteredCards, type FilterState } from "./FilteredCards";
import { TransactionCard } from "./TransactionCard";
import { type Transaction, transactionSearchFields } from "./transaction";

/**
 * Created once at module level, so its identity doesn't change between renders.
 */
const searchFields = transactionSearchFields("updatedAt");

export function StatementTransactionsView({ rows, filter }: { rows: Transaction[]; filter: FilterState }) {
  return (
    <FilteredCards rows={rows} searchFields={searchFields} filter={filter} label={t("Transactions")}>
      {(transaction, index) => (
        <TransactionCard
          transaction={transaction}
          time={transaction.updatedAt}
          index={index}
          struckThrough={transaction.statusName === "Rejected"}
          remark={<p>{`${t("Remark")}: ${transaction.remark ?? "-"}`}</p>}
          details={<p>{`${t("BankName")}: ${transaction.method ?? "-"}`}</p>}
        />
      )}
    </FilteredCards>
  );
}
