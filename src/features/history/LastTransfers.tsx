/*
 * Fetches the latest transfers with their total and shows them as searchable cards.
 * `useLastTransfers` reads the response through `readTransfers`, `FilteredCards` narrows the rows
 * by the typed text, and `Transfer` adds status styling and a payment button to a card. The list
 * is also refetched when `useDelayedRefetch` calls for it.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { EmptyMessage, QueryContent } from "~/controls/QueryContent";
import { fetchData } from "~/core/api/fetchData";
import { listOf, text } from "~/core/records/read";
import { useWhileLoggedIn } from "~/core/session";
import { t } from "~/core/texts/texts";
import { useDelayedRefetch } from "~/money/delayedRefetch";
import { formatRawAmount } from "~/money/formatRawAmount";
import { openPayment } from "~/money/paymentPage";
import { FilteredCards } from "./FilteredCards";
import { findPaymentLink } from "./findPaymentLink";
import { historyReader } from "./historyReader";
import styles from "./LastTransfers.module.css";
import { TransactionCard } from "./TransactionCard";
import { readTransaction, type Transaction, transactionSearchFields } from "./transaction";

/**
 * `total` stays raw text and is formatted on display.
 */
const readTransfers = historyReader((data) => ({
  total: text(data.total_credit),
  rows: listOf(data.transactions, readTransaction),
}));

/**
 * Runs while the player is logged in; otherwise the query waits.
 */
const useLastTransfers = () =>
  useQuery({
    queryKey: ["account/lastDirectTransfer"],
    queryFn: () => fetchData("account/lastDirectTransfer", readTransfers),
    enabled: useWhileLoggedIn(),
  });

/**
 * Built once, outside the component, with `createdAt`, the same time that the cards show.
 */
const searchFields = transactionSearchFields("createdAt");

/** Lists the player's latest deposits, withdrawals and transfers, with a button for unfinished payments. */
export function LastTransfers() {
  const transfers = useLastTransfers();
  // Held here and not inside the query's content, so the typed text survives when that content is
  // replaced.
  const filter = useState("");
  // With `cancelRefetch: false` a request that is already running is left to finish. The default
  // would cancel it and start over.
  useDelayedRefetch(() => void transfers.refetch({ cancelRefetch: false }));
  return (
    <QueryContent query={transfers} isEmpty={({ rows }) => rows.length === 0}>
      {({ total, rows }) => (
        <>
          <dl className={`readable ${styles.total}`}>
            <dt>{t("TotalCredit")}</dt>
            <dd>{formatRawAmount(total)}</dd>
          </dl>
          {rows.length === 0 ? (
            <EmptyMessage>{t("No data found")}</EmptyMessage>
          ) : (
            <FilteredCards
              rows={rows}
              searchFields={searchFields}
              filter={filter}
              label={t("MenuDirectTransfer")}
            >
              {(transfer, index) => <Transfer transfer={transfer} index={index} />}
            </FilteredCards>
          )}
        </>
      )}
    </QueryContent>
  );
}

/**
 * A transfer with a status outside this list is struck through. The comparison is exact, including
 * upper and lower case.
 */
const activeStatuses = ["Confirmed", "In Progress"];

/**
 * A missing status becomes "", which isn't an active status, so that card is struck through too.
 */
function Transfer({ transfer, index }: { transfer: Transaction; index: number }) {
  const { id, createdAt, statusName = "", method, reason } = transfer;
  // The payment button exists only if a link is found. `method` is shown in the details and also
  // passed on as the gateway. Without an `id` the button has no separate label, and screen readers
  // use its visible text.
  const page = findPaymentLink(transfer);
  return (
    <TransactionCard
      transaction={transfer}
      time={createdAt}
      index={index}
      struckThrough={!activeStatuses.includes(statusName)}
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
