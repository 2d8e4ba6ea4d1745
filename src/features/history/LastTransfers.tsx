import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { EmptyMessage, QueryContent } from "~/controls/QueryContent";
import { fetchData } from "~/core/api/fetchData";
import { listOf, text } from "~/core/records/read";
import { useWhileLoggedIn } from "~/core/session";
import { t } from "~/core/texts/texts";
import { useDelayedRefetch } from "~/money/delayedRefetch";
import { openPayment } from "~/money/paymentPage";
import { shownAmount } from "~/money/shownAmount";
import { FilteredCards } from "./FilteredCards";
import { historyReply } from "./historyReply";
import styles from "./LastTransfers.module.css";
import { paymentLink } from "./paymentLink";
import { TransactionCard } from "./TransactionCard";
import { readTransaction, type Transaction, transactionWords } from "./transaction";

const readTransfers = historyReply((data) => ({
  total: text(data.total_credit),
  rows: listOf(data.transactions, readTransaction),
}));

/** Asked for whenever it comes into view, and after a payment. */
const useLastTransfers = () =>
  useQuery({
    queryKey: ["account/lastDirectTransfer"],
    queryFn: () => fetchData("account/lastDirectTransfer", readTransfers),
    enabled: useWhileLoggedIn(),
  });

const words = transactionWords("createdAt");

/** The player's latest deposits, withdrawals and transfers. What still waits for his payment can be paid here. */
export function LastTransfers() {
  const transfers = useLastTransfers();
  const filter = useState("");
  useDelayedRefetch(() => void transfers.refetch({ cancelRefetch: false }));
  return (
    <QueryContent query={transfers} isEmpty={({ rows }) => rows.length === 0}>
      {({ total, rows }) => (
        <>
          <dl className={`edged ${styles.total}`}>
            <dt>{t("TotalCredit")}</dt>
            <dd>{shownAmount(total)}</dd>
          </dl>
          {rows.length === 0 ? (
            <EmptyMessage>{t("No data found")}</EmptyMessage>
          ) : (
            <FilteredCards rows={rows} words={words} filter={filter} label={t("MenuDirectTransfer")}>
              {(transfer, place) => <Transfer transfer={transfer} place={place} />}
            </FilteredCards>
          )}
        </>
      )}
    </QueryContent>
  );
}

const activeStatuses = ["Confirmed", "In Progress"];

function Transfer({ transfer, place }: { transfer: Transaction; place: number }) {
  const { id, createdAt, statusName = "", method, reason } = transfer;
  const page = paymentLink(transfer);
  return (
    <TransactionCard
      transaction={transfer}
      time={createdAt}
      place={place}
      struck={!activeStatuses.includes(statusName)}
      details={
        <>
          <p>{method ?? "-"}</p>
          {reason && <p>{reason}</p>}
        </>
      }
    >
      {page && (
        <button
          type="button"
          aria-label={id && `${t("Need Pay")}: ${id}`}
          className={`readable ${styles.pay}`}
          onClick={() => void openPayment({ page, gateway: method })}
        >
          {t("Need Pay")}
        </button>
      )}
    </TransactionCard>
  );
}
